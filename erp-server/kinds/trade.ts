import type { DocumentKind } from '../documents.ts';

/** What shipments, receipts and their returns have in common. `state`: the column that tells how far the accounts have come. */
export const goodsTrade = (state: string): Pick<DocumentKind, 'head' | 'states' | 'codes'> => ({
  head: ['BIZ_CD', 'CUST_CD', 'PIC_CD', 'DEPT_EMP_CD', 'UC_TYPE', 'VAT_TYPE', 'ETC1'],
  states: { [state]: { first: '0', locks: { 1: 'confirmed', 2: 'posted' } } },
  codes: {
    save: { monthClosed: 'ERR_01', noNumber: 'ERR_02', confirmed: 'ERR_03', posted: 'ERR_04', gone: 'ERR_05', lineGone: 'ERR_06' },
    sourceSave: { monthClosed: 'ERR_01', noNumber: 'ERR_02' },
    delete: { monthClosed: 'ERR_01', confirmed: 'ERR_02', posted: 'ERR_03', gone: 'ERR_04' },
  },
});
