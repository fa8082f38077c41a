import { stockTrade } from '../../families/document/stock-trade';
import { ApiPaths, documentPaths } from '../../services/api-paths';

export const shipment = stockTrade({
  side: 'sales',
  direction: 'OUT',
  names: {
    number: { head: 'salesNo', field: 'SALES_NO' },
    date: { head: 'salesDate', field: 'SALES_DT' },
    state: { head: 'salesSlipSt', field: 'SALES_SLIP_ST' },
    amounts: {
      quantity: 'SALES_QTY',
      price: 'SALES_UC',
      amount: 'SALES_AMT',
      amountKor: 'SALES_AMT_KOR',
      vat: 'SALES_VAT',
      sum: 'SALES_AMT_SUM',
    },
  },
  words: { act: '출고', confirmed: '매출확정' },
  paths: documentPaths(ApiPaths.SALES, 'SALES'),
  sources: ['SO_NO', 'EST_NO', 'Q1_NO', 'FO_NO', 'WEB_ORDER_SHOP_NO'],
  isHeld: (line) => line.RTN_YN === '1',
  hasDueDate: true,
});
