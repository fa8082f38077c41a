import type { DocumentTab, DocumentTools, LineColumn, SheetDeclaration } from '../../families/document/document-declaration';
import { itemColumns, projectColumn, rowColumns } from '../../families/document/line-columns';
import { quantityCheck, storedQuantityAllows } from '../../families/document/quantity-checks';
import { type Count, type CountedLine, countAllows, countColumns, countedItem, scannedGoods } from '../../families/stock/count-columns';
import { bookedLotColumn, goodsIn } from '../../families/stock/stock-booking';
import { exact, numberOf } from '../../services/amount-calc';
import { ApiPaths } from '../../services/api-paths';
import { EnvSettings } from '../../services/env-settings';
import {
  type ReleaseFields,
  type ReleaseKind,
  type ReleaseLine,
  isByHand,
  months,
  production,
  release,
  releaseHead,
  releaseKinds,
  releaseOf,
} from './release';

type Column = LineColumn<ReleaseFields, ReleaseLine>;

const { booked } = release.declared;
const stockAllows = countAllows<ReleaseFields, ReleaseLine>((_line, head) => booked(head));

const isOurs = (line: ReleaseLine): boolean => line.MF_TYPE !== '3';
const onlyFor = (allowed: (line: ReleaseLine) => boolean, column: Column): Column => ({
  ...column,
  usable: (line, head) => allowed(line) && (column.usable?.(line, head) ?? true),
});

/** In a plan each quantity has a rest of its own, less than nothing where the plan was cut afterwards. */
const planned = {
  CPT_QTY: { left: 'CPT_POSS_QTY', word: '양품' },
  CCS_QTY: { left: 'CSS_POSS_QTY', word: '특채' },
  DFT_QTY: { left: 'DFT_POSS_QTY', word: '불량' },
} as const;

/** A line may grow by what is left of the request or the plan that it was made from. */
const sourceCheck = (line: ReleaseLine, changed: Count) => {
  const { left, word } = planned[changed];
  return quantityCheck({
    path: ApiPaths.PM_INV.PD_REL_QTY_CHECK,
    reply: ['OLD_CPT_QTY', 'OLD_CCS_QTY', 'OLD_DFT_QTY', 'REF_POSS_QTY', 'CPT_POSS_QTY', 'CSS_POSS_QTY', 'DFT_POSS_QTY'],
    rules: [
      line.MF_TYPE === '4'
        ? [
            (told) => exact(numberOf(line[changed]) - told[`OLD_${changed}`]) > told[left],
            `출고${word}수량이 적용한 투입${word}수량보다 큽니다.`,
          ]
        : [
            ({ OLD_CPT_QTY, OLD_CCS_QTY, OLD_DFT_QTY, REF_POSS_QTY }, entered) =>
              exact(entered - OLD_CPT_QTY - OLD_CCS_QTY - OLD_DFT_QTY) > REF_POSS_QTY,
            '출고수량이 적용한 청구수량보다 큽니다.',
          ],
    ],
  });
};

async function sourceAllows(page: DocumentTools<ReleaseFields>, line: ReleaseLine, changed: ReleaseLine, entered: Count): Promise<boolean> {
  if (isByHand(line)) return true;
  const key = ({ mfNo }: ReleaseFields) => ({ MF_NO: mfNo, MF_TYPE: line.MF_TYPE });
  return storedQuantityAllows(sourceCheck(changed, entered), key)(page, line, numberOf(changed.QTY_SUM));
}

const noStation = { WKS_CD: '', WKS_NM: '' };
const noProcess = { PRC_CD: '', PRC_NM: '', ...noStation };

/** Where in production a line's goods go. Another factory has other processes, another process other work stations. */
const productionColumns: Column[] = [
  {
    field: 'FACTORY_NM',
    header: '입고공장',
    width: 100,
    required: true,
    button: 'search',
    code: 'FACTORY_CD',
    search: async ({ gridhelper, head }) => {
      const factory = await gridhelper.SetFactoryDialog(head().bizInfo.cd);
      return factory && { FACTORY_CD: factory.cd, FACTORY_NM: factory.nm, ...noProcess };
    },
  },
  {
    field: 'PRC_NM',
    header: '입고공정',
    width: 100,
    required: true,
    button: 'search',
    code: 'PRC_CD',
    search: async (page, line) => {
      if (!line.FACTORY_CD) return void page.warnLine('입고공장를 입력하세요.', line, 'FACTORY_NM');
      const process = await page.gridhelper.SetPrcDialog(page.head().bizInfo.cd, line.FACTORY_CD);
      return process && { PRC_CD: process.cd, PRC_NM: process.nm, ...noStation };
    },
  },
  {
    field: 'WKS_NM',
    header: '입고작업장',
    width: 100,
    button: 'searchWithClear',
    code: 'WKS_CD',
    hasButtons: () => EnvSettings.WKS_YN === '1',
    search: async (page, line) => {
      if (!line.FACTORY_CD) return void page.warnLine('입고공장을 입력하세요.', line, 'FACTORY_NM');
      if (!line.PRC_CD) return void page.warnLine('입고공정을 입력하세요.', line, 'PRC_NM');
      const station = await page.gridhelper.SetWksDialog(page.head().bizInfo.cd, line.FACTORY_CD, line.PRC_CD);
      return station && { WKS_CD: station.cd, WKS_NM: station.nm };
    },
    clear: noStation,
  },
];

/** What comes back belongs to a lot that lies there as well. */
export const lotColumn = bookedLotColumn<ReleaseFields, CountedLine>(
  (_line, head) => goodsIn(head, 'OUT'),
  'QTY_SUM',
  ({ mfDate }) => mfDate,
);

/** The first of these that the company uses. */
const afterQuantities = (): 'PJT_NM' | 'LOT_NO' | 'ETC2' =>
  EnvSettings.PJT_YN === '1' ? 'PJT_NM' : EnvSettings.LOT_YN === '1' ? 'LOT_NO' : 'ETC2';

/**
 * `tab`: that on which a new release is entered. In a return the user stays with the number that he has entered, and a stray tap
 * beneath the last line says nothing.
 */
export const releaseColumns = (tab?: ReleaseKind): Column[] => {
  const isBack = tab === '2';
  const isReady = ({ ITM_CD }: ReleaseLine): boolean => !tab || ITM_CD !== '';
  return [
    ...rowColumns,
    ...itemColumns<ReleaseFields, ReleaseLine>({
      usable: isByHand,
      search: async (page, line) => {
        if (!months.isOpen(page)) return undefined;
        const item = await page.gridhelper.SetItemDialog();
        return item && { ...countedItem(item), ...(!line.ITM_LINE_NO && production.row(page.head())) };
      },
    }),
    ...countColumns<ReleaseFields, ReleaseLine>({
      sum: '출고수량',
      accepts: async (page, line, changed, entered) =>
        (await sourceAllows(page, line, changed, entered)) && stockAllows(page, line, changed, entered),
      goals: {
        ...(isBack && { CCS_QTY: { next: 'CCS_QTY', inView: 'DFT_QTY' } }),
        DFT_QTY: { next: isBack ? 'DFT_QTY' : afterQuantities, inView: afterQuantities },
      },
    }).map((column) => onlyFor((line) => isOurs(line) && isReady(line), column)),
    ...[...productionColumns, projectColumn].map((column) => ({ ...onlyFor(isByHand, column), width: isBack ? 75 : 100 })),
    onlyFor(isOurs, lotColumn),
    { field: 'ETC2', header: '비고2', editable: isReady },
  ];
};

/** What the pages on which a release is entered and changed have in common. */
export const releaseSheet = {
  ...releaseHead,
  columns: releaseColumns(),
  backToQuantity: true,
  needs: (line) =>
    isByHand(line) && !line.PRC_CD ? { message: '입고공정은 필수 입력항목입니다.', field: 'PRC_NM', told: 'afterwards' } : undefined,
  barcode: { ...release.entry.barcode, line: (item, head) => ({ ...scannedGoods(item), ...production.row(head) }) },
} satisfies Partial<SheetDeclaration<ReleaseFields, ReleaseLine>>;

/** Releases and returns are entered behind a tab of their own. */
export const releaseTab = (mfSec: ReleaseKind): DocumentTab<ReleaseFields, ReleaseLine> => ({
  ...releaseOf(mfSec).entry,
  ...releaseSheet,
  label: releaseKinds[mfSec],
  columns: releaseColumns(mfSec),
});
