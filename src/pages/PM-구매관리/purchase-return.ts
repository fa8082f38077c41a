import { stockTrade } from '../../families/document/stock-trade';
import { ApiPaths, documentPaths } from '../../services/api-paths';

/** Goods that go back to their suppliers. */
export const purchaseReturn = stockTrade({
  side: 'purchase',
  direction: 'OUT',
  names: {
    number: { head: 'purRtnNo', field: 'PUR_RTN_NO' },
    date: { head: 'purRtnDate', field: 'PUR_RTN_DT' },
    state: { head: 'rtnSlipSt', field: 'RTN_SLIP_ST' },
    amounts: {
      quantity: 'RTN_QTY',
      price: 'PUR_RTN_UC',
      amount: 'PUR_RTN_AMT',
      amountKor: 'PUR_RTN_AMT_KOR',
      vat: 'PUR_RTN_VAT',
      sum: 'PUR_RTN_AMT_SUM',
    },
  },
  words: { act: '반품', confirmed: '반품확정' },
  paths: documentPaths(ApiPaths.PUR, 'PUR_RTN'),
  sources: ['PUR_NO'],
  hasDueDate: false,
});
