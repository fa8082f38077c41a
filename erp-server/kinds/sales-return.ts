import { goodsReturn } from './goods-return.ts';

/** What customers send back. Some of it is inspected first, elsewhere. */
export const salesReturn = goodsReturn('SALES', {
  prefix: 'SR',
  inOut: '-1',
  origins: ['SO_NO', 'EST_NO', 'EST_ITM_LINE_NO'],
  inspected:
    '(SELECT total(R3_QTY) FROM SALES_RTN_QC q WHERE q.CORP_CODE = d.CORP_CODE AND q.SALES_RTN_NO = d.SALES_RTN_NO AND q.ITM_LINE_NO = d.ITM_LINE_NO)',
  schema: 'CREATE TABLE SALES_RTN_QC (CORP_CODE TEXT, SALES_RTN_NO TEXT, ITM_LINE_NO NUMERIC, R3_QTY NUMERIC);',
  paths: {
    save: 'sales/sales-rtn-save',
    sourceSave: 'sales/sales-rtn-ref-save',
    select: 'sales/sales-rtn-select',
    deleteCheck: 'sales/sales-rtn-delete-check',
    delete: 'sales/sales-rtn-delete',
    quantityCheck: 'sales/sales-rtn-qty-check',
    sourceSelect: 'sales/sales-rtn-sales-ref-select',
    sourceQuantityCheck: 'sales/sales-rtn-sales-ref-qty-check',
  },
});
