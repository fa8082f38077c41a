import { systemAlert } from '../../device/system-alert';
import type { LineColumn } from '../../families/document/document-declaration';
import { projectColumn } from '../../families/document/line-columns';
import { quantityCheck, storedQuantityAllows } from '../../families/document/quantity-checks';
import { type CountedLine, countColumns } from '../../families/stock/count-columns';
import { hasLots } from '../../families/stock/stock-booking';
import { exact, numberOf } from '../../services/amount-calc';
import { ApiPaths } from '../../services/api-paths';
import { EnvSettings } from '../../services/env-settings';
import { getParamsType } from '../../services/help-dialog-types';
import type { ResultHead } from './result-head';

/** How much was made, and what was wrong with some of it. */
export interface ResultLine extends CountedLine {
  DFT_CD?: string | null;
  DFT_NM: string | null;
  DFT_RMK?: string | null;
  PJT_CD?: string | null;
  PJT_NM: string | null;
  /** "1", "2": the line was made from something else, which gives its item; "1" also its defect and lot. */
  PS_TYPE?: string;
  /** "1": the line was inspected. */
  QC_REF_YN?: string;
}

export const noDefect = { DFT_CD: '', DFT_NM: '', DFT_RMK: '' };

/** Whoever has counted defects has to say what they are. */
export const lacksDefect = ({ DFT_QTY, DFT_CD }: ResultLine): boolean => numberOf(DFT_QTY) !== 0 && !DFT_CD;
export const defectMissing = { message: '불량수량 존재시 불량코드는 필수 입력항목입니다.', field: 'DFT_NM', told: 'atOnce' } as const;

export const hasFixedItem = ({ PS_TYPE, QC_REF_YN }: ResultLine): boolean => PS_TYPE === '1' || PS_TYPE === '2' || QC_REF_YN === '1';

/** A saved line may grow by what its sales order has left, and never falls below what was inspected. */
const quantityAllowed = storedQuantityAllows(
  quantityCheck({
    path: ApiPaths.PD_INV.PD_MFG_QTY_CHECK,
    reply: ['QTY_SUM', 'SO_NO', 'SO_QTY', 'PE_QTY', 'PN_QTY', 'PS_QTY', 'Q6_QTY'],
    rules: [
      [
        ({ SO_NO, QTY_SUM, SO_QTY, PE_QTY, PN_QTY, PS_QTY }, entered) =>
          SO_NO !== '' && exact(entered - QTY_SUM) > exact(SO_QTY - PE_QTY - PN_QTY - PS_QTY),
        '실적수량이 적용된 적용가능 수주수량보다 큽니다.',
      ],
      [({ Q6_QTY }, entered) => entered < Q6_QTY, '실적수량이 적용된 실적검사수량보다 작습니다.'],
    ],
  }),
  (head: ResultHead) => ({ PS_NO: head.psNo }),
  systemAlert,
);

/** What was counted as defect has to be explained; else comes the next cell that has something to choose. */
function afterDefects(line: ResultLine): keyof ResultLine {
  if (numberOf(line.DFT_QTY)) return 'DFT_NM';
  if (EnvSettings.PJT_YN === '1') return 'PJT_NM';
  return EnvSettings.LOT_YN === '1' && !line.LOT_YN ? 'LOT_NO' : 'ETC2';
}

/** Quantities, defect, project and lot. */
export const resultColumns: readonly LineColumn<ResultHead, ResultLine>[] = [
  ...countColumns<ResultHead, ResultLine>({
    sum: '실적수량',
    accepts: (page, line, changed) => quantityAllowed(page, line, numberOf(changed.QTY_SUM)),
    follow: ({ DFT_QTY }) => (numberOf(DFT_QTY) ? {} : noDefect),
    goals: { DFT_QTY: { next: afterDefects, inView: afterDefects } },
  }),
  {
    field: 'DFT_NM',
    header: '불량',
    width: 100,
    button: 'searchWithClear',
    code: 'DFT_CD',
    hasButtons: (line) => numberOf(line.DFT_QTY) !== 0,
    usable: (line) => line.PS_TYPE !== '1',
    search: async ({ gridhelper, head }) => {
      const defect = await gridhelper.SetDefectDialog(head().bizInfo.cd);
      return defect && { DFT_CD: defect.cd, DFT_NM: defect.nm };
    },
    clear: { DFT_CD: '', DFT_NM: '' },
  },
  { field: 'DFT_RMK', header: '불량사유', editable: (line) => !!line.ITM_CD && numberOf(line.DFT_QTY) !== 0 },
  { ...projectColumn, usable: (line) => !hasFixedItem(line) },
  {
    field: 'LOT_NO',
    header: 'LOT NO.',
    width: 100,
    button: 'searchWithClear',
    hasButtons: hasLots,
    usable: (line) => line.PS_TYPE !== '1',
    search: async ({ gridhelper, head }, line) => {
      const { bizInfo, psDate, factoryInfo, prcInfo, wksInfo } = head();
      const LOT_NO = await gridhelper.SetPdLotDialog({
        ...getParamsType(),
        P_CODE2: bizInfo.cd,
        P_CODE3: psDate.slice(0, 4),
        P_CODE4: factoryInfo?.cd ?? '',
        P_CODE5: prcInfo?.cd ?? '',
        P_CODE6: wksInfo?.cd ?? '',
        P_CODE7: EnvSettings.WKS_YN,
        P_CODE8: line.ITM_CD,
        P_CODE9: numberOf(line.QTY_SUM) >= 0 ? '1' : '0',
      });
      return LOT_NO === undefined ? undefined : { LOT_NO };
    },
    clear: { LOT_NO: '' },
  },
];
