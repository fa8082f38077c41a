import { stockTrade } from '../../families/document/stock-trade';
import { ApiPaths, documentPaths } from '../../services/api-paths';

/** Goods that customers send back. */
export const salesReturn = stockTrade({
  side: 'sales',
  direction: 'IN',
  names: {
    number: { head: 'salesRtnNo', field: 'SALES_RTN_NO' },
    date: { head: 'salesRtnDate', field: 'SALES_RTN_DT' },
    state: { head: 'rtnSlipSt', field: 'RTN_SLIP_ST' },
    amounts: {
      quantity: 'RTN_QTY',
      price: 'SALES_RTN_UC',
      amount: 'SALES_RTN_AMT',
      amountKor: 'SALES_RTN_AMT_KOR',
      vat: 'SALES_RTN_VAT',
      sum: 'SALES_RTN_AMT_SUM',
    },
  },
  words: { act: '반품', confirmed: '반품확정' },
  paths: documentPaths(ApiPaths.SALES, 'SALES_RTN'),
  sources: ['SALES_NO'],
  isHeld: (line) => Number(line.R3_QTY ?? 0) !== 0,
  inspections: 'RTN_QC_YN',
  hasDueDate: false,
});
