import { countedQuantities, type DocumentKind } from '../documents.ts';

/** Goods that go from one place to another, perhaps in another business unit. */
export const movement: DocumentKind = {
  table: 'PM_MOVE',
  no: 'IM_NO',
  dt: 'IM_DT',
  prefix: 'IM',
  head: [
    ...['BIZ_CD', 'STORAGE_CD', 'LCT_CD', 'PJT_CD', 'TO_BIZ_CD', 'TO_STORAGE_CD', 'TO_LCT_CD', 'TO_PJT_CD'],
    ...['PIC_CD', 'DEPT_EMP_CD', 'ETC1'],
  ],
  states: {},
  line: ['ITM_CD', ...countedQuantities, 'UC', 'AMT', 'LOT_NO', 'ETC2', 'BARCODE_NO'],
  inOut: '1',
  moves: { STORAGE_CD: 'CPT_QTY', TO_STORAGE_CD: '-CPT_QTY' },

  paths: {
    save: 'pm-inv/pm-move-save',
    select: 'pm-inv/pm-move-select',
    deleteCheck: 'pm-inv/pm-move-delete-check',
    delete: 'pm-inv/pm-move-delete',
  },
  codes: {
    save: { monthClosed: 'ERR_01', targetClosed: 'ERR_02', noNumber: 'ERR_03', gone: 'ERR_04', lineGone: 'ERR_05' },
    delete: { monthClosed: 'ERR_01', targetClosed: 'ERR_02', gone: 'ERR_03' },
  },
};
