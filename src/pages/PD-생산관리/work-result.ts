import { check, confirm, exclude } from '../../engine/delete-flow';
import type { DocumentKind } from '../../engine/document-kind';
import { type Answer, type Road, repliesOf } from '../../engine/reply-table';
import type { DocumentDeclaration, HeadField, LineColumn } from '../../families/document/document-declaration';
import { headCodes } from '../../families/document/head-codes';
import { type Picked, notPicked, picField } from '../../families/document/head-fields';
import { itemColumns, rowColumns } from '../../families/document/line-columns';
import { userStorage } from '../../families/document/user-defaults';
import type { FormRow } from '../../families/field-form/form-field';
import { headPlaces } from '../../families/places';
import { countedItem, emptyCountedLine, scannedGoods } from '../../families/stock/count-columns';
import { ApiPaths, documentPaths } from '../../services/api-paths';
import type { CommonService } from '../../services/common-service';
import { EnvSettings } from '../../services/env-settings';
import { getParamsType } from '../../services/help-dialog-types';
import { type ResultLine, defectMissing, hasFixedItem, lacksDefect, noDefect, resultColumns } from './result-columns';
import {
  type ResultHead,
  destination,
  destinationRows,
  handlingField,
  handlingKinds,
  hasDestination,
  report,
  resultMonths,
} from './result-head';

/** Where results were made, and what is reported of them. */
const records = headCodes({ bizInfo: 'BIZ_CD', factoryInfo: 'FACTORY_CD', prcInfo: 'PRC_CD', wksInfo: 'WKS_CD', ...report.columns });

/** The head as the pages of a work result hold it. */
export type WorkResultFields = typeof records.empty & {
  psNo: string;
  /** "Y": results and material are booked. */
  matInputYn: string;
  /** The month is closed for stock. */
  isCloseYn: boolean;
};

/** One work result as the lists get it. */
export type WorkResultRow = ReturnType<typeof records.row> & {
  PS_NO: string;
  PS_SEC_NM: string;
  MAT_INPUT_YN_NM: string;
  /** The work order, and the release of the step that was worked on. */
  PD_NO: string;
  REL_NO: string;
};

/** One line: the row of the grid, and with the head's copies the record that is saved. */
export interface WorkResultLine extends ResultLine, Partial<WorkResultRow> {
  /** "등록": the item has a bill of materials. Scanned lines don't know it until they are read again. */
  BOM_YN?: string;
}

/** Results and material are booked: nothing can be changed any more. */
export const bookedHead = { matInputYn: 'Y' };

/** What a closed month doesn't let happen: "수정할". Without a number only the date is chosen anew. */
export function closedMonths(act: string): Record<'monthClosed' | 'productionClosed', Answer<WorkResultFields>> {
  const closed = (stock: string): Answer<WorkResultFields> => ({
    text: `${stock}마감 되어 ${act} 수 없습니다.`,
    then: { lock: { isCloseYn: true } },
    unnumbered: { undo: 'psDate' },
  });
  return { monthClosed: closed('물류재고'), productionClosed: closed('생산재고') };
}
const closedOn: Record<Road, ReturnType<typeof closedMonths>> = {
  line: closedMonths('수정 할'),
  head: closedMonths('수정할'),
  barcode: closedMonths('수정 할'),
  deleteCheck: closedMonths('삭제할'),
};

export const workResult: DocumentKind<WorkResultFields, WorkResultLine> = {
  number: { head: 'psNo', field: 'PS_NO' },
  numbered: { matInputYn: 'N' },
  paths: documentPaths(ApiPaths.PD_INV, 'PD_MFG'),
  emptyHead: { ...records.empty, psNo: '', matInputYn: '', psSec: '2', isCloseYn: false },
  headCopy: records.codes,
  headOf: (record, known) => ({ ...records.read(record, known), matInputYn: record.MAT_INPUT_YN_NM ?? known.matInputYn }),
  newLine: () => ({ ...emptyCountedLine, DFT_NM: null, PJT_NM: null }),
  locked: (head) => head.matInputYn === 'Y' || head.isCloseYn,
  headComplete: (head) => !!(head.psDate && head.factoryInfo.cd && head.prcInfo.cd) && hasDestination(head),
  lineComplete: (line) => !!line.ITM_NM,
  replies: repliesOf(
    '실적',
    {
      save: {
        monthClosed: 'ERR_01',
        productionClosed: 'ERR_02',
        noNumber: 'ERR_03',
        processed: 'ERR_04',
        gone: 'ERR_05',
        lineGone: 'ERR_06',
      },
      delete: { monthClosed: 'ERR_01', productionClosed: 'ERR_02', gone: 'ERR_03' },
    },
    (road) => ({ ...closedOn[road], processed: { text: '실적/투입처리되여 수정할 수 없습니다.', then: { lock: bookedHead } } }),
  ),
};

/** The head of an existing work result, as the lists have it. */
export const workResultFromRow = (row: WorkResultRow, common: CommonService): WorkResultFields =>
  resultMonths.lock(
    { ...workResult.emptyHead, ...records.read(row, workResult.emptyHead), psNo: row.PS_NO, matInputYn: row.MAT_INPUT_YN_NM },
    common,
  );

const places = headPlaces({
  bizInfo: { kind: 'biz', label: '사업장' },
  factoryInfo: { kind: 'factory', label: '공장', in: 'bizInfo' },
  prcInfo: { kind: 'process', label: '공정', in: 'factoryInfo' },
  wksInfo: { kind: 'station', label: '작업장', in: 'prcInfo' },
});

/** The user's own warehouse, where the document belongs to the user's own unit. */
const usualStorage = ({ bizInfo }: ResultHead): Picked => (bizInfo.cd === EnvSettings.USER_DEFAULT.BIZ_CD ? userStorage('IN') : notPicked);

const { locked } = workResult;
export const workResultHeadRows: readonly FormRow<HeadField<WorkResultFields>>[] = [
  [
    {
      ...places.bizInfo,
      locked: (head) => head.psNo !== '',
      ...resultMonths.unit,
      follow: (head) => ({ ...places.bizInfo.follow!(head), ...destination.empty }),
    },
    { name: 'psNo', label: '실적번호', control: 'shown' },
  ],
  [
    { name: 'psDate', label: '실적일자', control: 'date', id: 'dtCtrl', required: true, locked, ...resultMonths.date },
    { name: 'matInputYn', label: '실적/투입처리', control: 'shown' },
  ],
  [
    { ...places.factoryInfo, locked },
    { ...handlingField(usualStorage), locked },
  ],
  [
    { ...places.prcInfo, locked },
    { ...places.wksInfo, locked },
  ],
  ...destinationRows(locked),
  [
    { ...picField, locked },
    { name: 'etc1', label: '비고1', control: 'text', locked },
  ],
];

export const workResultColumns: readonly LineColumn<WorkResultFields, WorkResultLine>[] = [
  ...rowColumns,
  ...itemColumns<WorkResultFields, WorkResultLine>({
    usable: (line) => !hasFixedItem(line),
    search: async (page) => {
      if (!resultMonths.isOpen(page)) return undefined;
      const item = await page.gridhelper.SetBomItemDialog(page.head().bizInfo.cd);
      return item && { ...countedItem(item), ...noDefect, BOM_YN: String(item['BOM등록'] ?? '') };
    },
  }),
  ...resultColumns,
  { field: 'ETC2', header: '비고2', editable: (line) => !!line.ITM_CD },
];

/** What the list takes back of a head that was changed. */
export const workResultChanges = (head: WorkResultFields): Partial<WorkResultRow> => ({
  ...records.changes(head, ['bizInfo']),
  PS_SEC_NM: handlingKinds[head.psSec] ?? handlingKinds['3'],
  MAT_INPUT_YN_NM: head.matInputYn,
});

/** What the pages on which a work result is entered and changed have in common. */
export const workResultPage = {
  kind: workResult,
  head: workResultHeadRows,
  headMissing: '실적정보를 등록하시기 바랍니다.',
  columns: workResultColumns,
  needsWholeHead: true,
  needs: (line: WorkResultLine) => (lacksDefect(line) ? defectMissing : undefined),
  quantity: 'CPT_QTY',
  deletion: () => [confirm, check, exclude('untick')],
  barcode: { params: getParamsType, oneByOne: true, line: scannedGoods },
} satisfies Omit<DocumentDeclaration<WorkResultFields, WorkResultLine>, 'title' | 'open'>;

/** What the pages have in common on which one is only read. */
export const workResultInquiry = { kind: workResult, open: workResultFromRow, head: workResultHeadRows, columns: workResultColumns };
