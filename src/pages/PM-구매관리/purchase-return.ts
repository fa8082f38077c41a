/*
 * Declares the purchase return, then derives from it the reference that fills a return from
 * receipts and the list that finds saved returns. All three share the names, paths and codes given
 * to goodsTrade, so a renamed field is changed there. The derived constants read purchaseReturn
 * while the module loads and must stay below it.
 */
import { beyondSource, quantityCheck } from '../../families/document/quantity-checks';
import { goodsTrade } from '../../families/trade/goods-trade';
import { goodsTradeList } from '../../families/trade/goods-trade-list';
import { goodsTradeReference } from '../../families/trade/goods-trade-reference';
import { ApiPaths, documentPaths } from '../../services/api-paths';

/** Goods that go back to their suppliers. */
export const purchaseReturn = goodsTrade({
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
  codes: {
    save: { monthClosed: 'ERR_01', noNumber: 'ERR_02', confirmed: 'ERR_03', posted: 'ERR_04', gone: 'ERR_05', lineGone: 'ERR_06' },
    sourceSave: { monthClosed: 'ERR_01', noNumber: 'ERR_02' },
    delete: { monthClosed: 'ERR_01', confirmed: 'ERR_02', posted: 'ERR_03', gone: 'ERR_04' },
  },
  sources: ['PUR_NO'],
  hasDueDate: false,
  edit: {
    quantity: quantityCheck({
      path: ApiPaths.PUR.PUR_RTN_QTY_CHECK,
      reply: ['PUR_NO', 'RTN_QTY', 'PUR_QTY_RED'],
      rules: [beyondSource({ source: 'PUR_NO', left: 'PUR_QTY_RED', taken: 'RTN_QTY', message: '반품수량이 참조한 매입수량보다 큽니다.' })],
    }),
  },
});

/**
 * Saves through its own path, whose failures are covered by sourceSave and not by save. The
 * receivedLines source below hangs on this reference, and its PUR_NO is also the source that the
 * quantity check of a return looks at.
 */
export const purchaseReturnReference = goodsTradeReference(purchaseReturn, ApiPaths.PUR.PUR_RTN_REF_SAVE);

/** The grid and its messages call a receipt 출고 as well. */
export const receivedLines = purchaseReturnReference.source({
  word: '입고',
  listedAs: '출고',
  state: { label: '입고마감', text: '미마감' },
  names: { number: 'PUR_NO', date: 'PUR_DT', line: 'PUR_ITM_LINE_NO' },
  remark: 'M_ETC1',
  path: ApiPaths.PUR.PUR_RTN_PUR_REF_SELECT,
  remainder: { path: ApiPaths.PUR.PUR_RTN_PUR_REF_QTY_CHECK, left: ['PUR_QTY', 'RTN_QTY'] },
  lots: 'IN',
});

/**
 * The state filter is keyed purRtnSlipSt, while the document head keeps its state under rtnSlipSt.
 */
export const purchaseReturnList = goodsTradeList(purchaseReturn, {
  from: 'frPurRtnDate',
  to: 'toPurRtnDate',
  state: 'purRtnSlipSt',
  table: 'PM_PUR_RTN',
  done: 'messageBox',
});
