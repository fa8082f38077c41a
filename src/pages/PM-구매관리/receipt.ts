import { stockTrade } from '../../families/document/stock-trade';
import { ApiPaths, documentPaths } from '../../services/api-paths';

export const receipt = stockTrade({
  side: 'purchase',
  direction: 'IN',
  names: {
    number: { head: 'purNo', field: 'PUR_NO' },
    date: { head: 'purDate', field: 'PUR_DT' },
    state: { head: 'purSlipSt', field: 'PUR_SLIP_ST' },
    amounts: { quantity: 'PUR_QTY', price: 'PUR_UC', amount: 'PUR_AMT', amountKor: 'PUR_AMT_KOR', vat: 'PUR_VAT', sum: 'PUR_AMT_SUM' },
  },
  words: { act: '입고', confirmed: '매입확정' },
  paths: documentPaths(ApiPaths.PUR, 'PUR'),
  sources: ['PO_NO', 'Q2_NO', 'FP_NO', 'WEB_ORDER_SHOP_NO'],
  isHeld: (line) => line.RTN_YN === '1',
  hasDueDate: true,
});
