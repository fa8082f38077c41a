import { countedQuantities, type DocumentKind } from '../documents.ts';

/** What was counted, broken or thrown away: the books follow the shelf. IA_SEC "2" adds to the stock, "1" takes from it. */
export const adjustment: DocumentKind = {
  table: 'PM_ADJUST',
  no: 'IA_NO',
  dt: 'IA_DT',
  prefix: 'IA',
  head: ['IA_SEC', 'BIZ_CD', 'IA_KIND', 'STORAGE_CD', 'LCT_CD', 'PIC_CD', 'DEPT_EMP_CD', 'ETC1'],
  states: {},
  line: ['ITM_CD', ...countedQuantities, 'UC', 'AMT', 'PJT_CD', 'LOT_NO', 'ETC2', 'BARCODE_NO'],
  inOut: "CASE IA_SEC WHEN '2' THEN -1 ELSE 1 END",
  moves: { STORAGE_CD: 'CPT_QTY' },

  paths: {
    save: 'pm-inv/pm-adjust-save',
    select: 'pm-inv/pm-adjust-select',
    deleteCheck: 'pm-inv/pm-adjust-delete-check',
    delete: 'pm-inv/pm-adjust-delete',
  },
  codes: {
    save: { monthClosed: 'ERR_01', noNumber: 'ERR_02', gone: 'ERR_03', lineGone: 'ERR_04' },
    delete: { monthClosed: 'ERR_01', gone: 'ERR_02' },
  },
};
