/*
 * Declares the sales return, then derives from it the reference that fills a return from shipments
 * and the list that finds saved returns. A quantity is bounded from both sides: by what is left of
 * the shipment it refers to, and by what a stock inspection has already asked for. The derived
 * constants read salesReturn while the module loads and must stay below it.
 */
import { beyondSource, quantityCheck } from '../../families/document/quantity-checks';
import { goodsTrade } from '../../families/trade/goods-trade';
import { goodsTradeList } from '../../families/trade/goods-trade-list';
import { goodsTradeReference } from '../../families/trade/goods-trade-reference';
import { ApiPaths, documentPaths } from '../../services/api-paths';

/** Goods that customers send back. */
export const salesReturn = goodsTrade({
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
  codes: {
    save: { monthClosed: 'ERR_01', noNumber: 'ERR_02', confirmed: 'ERR_03', posted: 'ERR_04', gone: 'ERR_05', lineGone: 'ERR_06' },
    sourceSave: { monthClosed: 'ERR_01', noNumber: 'ERR_02' },
    delete: { monthClosed: 'ERR_01', confirmed: 'ERR_02', posted: 'ERR_03', gone: 'ERR_04' },
  },
  sources: ['SALES_NO'],
  // A missing or null quantity counts as 0 and does not hold the line. The conversion matters: a
  // text such as '0.00' becomes 0 too. The edit rule on R3_QTY then keeps the return from falling
  // below it: with 5 requested, 4 is refused and 5 passes.
  isHeld: (line) => Number(line.R3_QTY ?? 0) !== 0,
  inspections: 'RTN_QC_YN',
  hasDueDate: false,
  edit: {
    quantity: quantityCheck({
      path: ApiPaths.SALES.SALES_RTN_QTY_CHECK,
      reply: ['SALES_NO', 'RTN_QTY', 'SALES_QTY_RED', 'R3_QTY'],
      rules: [
        beyondSource({ source: 'SALES_NO', left: 'SALES_QTY_RED', taken: 'RTN_QTY', message: '반품수량이 참조한 매출수량보다 큽니다.' }),
        [({ R3_QTY }, entered) => R3_QTY > entered, '반품수량이 참조된 재고검사의뢰수량보다 작습니다.'],
      ],
    }),
    afterPrice: 'price',
  },
});

/**
 * Failures of this save path are covered by sourceSave.
 */
export const salesReturnReference = goodsTradeReference(salesReturn, ApiPaths.SALES.SALES_RTN_REF_SAVE);

/**
 * SALES_NO is also the source checked on edit.
 */
export const shippedLines = salesReturnReference.source({
  word: '출고',
  state: { label: '출고마감', text: '미마감' },
  names: { number: 'SALES_NO', date: 'SALES_DT', line: 'SALES_ITM_LINE_NO' },
  remark: 'M_ETC1',
  path: ApiPaths.SALES.SALES_RTN_SALES_REF_SELECT,
  remainder: { path: ApiPaths.SALES.SALES_RTN_SALES_REF_QTY_CHECK, left: ['SALES_QTY', 'RTN_QTY'] },
  lots: 'IN',
});

/**
 * The filter key salesRtnSlipSt differs from the head's rtnSlipSt.
 */
export const salesReturnList = goodsTradeList(salesReturn, {
  from: 'frSalesRtnDate',
  to: 'toSalesRtnDate',
  state: 'salesRtnSlipSt',
  table: 'PM_SALES_RTN',
  done: 'messageBox',
});
