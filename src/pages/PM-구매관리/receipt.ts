/*
 * Declares the goods receipt and derives from it the reference, its two sources and the list. A
 * receipt line can come from an order, an inspection or another source named in sources, and the
 * quantity check picks its rules by which of those numbers the reply holds. The derived constants
 * read receipt while the module loads, so they must follow it.
 */
import { beyondSource, quantityCheck } from '../../families/document/quantity-checks';
import { goodsTrade } from '../../families/trade/goods-trade';
import { goodsTradeList } from '../../families/trade/goods-trade-list';
import { goodsTradeReference } from '../../families/trade/goods-trade-reference';
import { ApiPaths, documentPaths } from '../../services/api-paths';

/**
 * The order rule steps aside when Q2_NO is set, so an inspected line is measured against its
 * inspection instead. A line already returned has a lower bound as well: with 4 returned, 3 is
 * refused and 4 passes. The codes shift between calls: ERR_03 is confirmed on save but posted on
 * delete.
 */
export const receipt = goodsTrade({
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
  codes: {
    save: { monthClosed: 'ERR_01', noNumber: 'ERR_02', confirmed: 'ERR_03', posted: 'ERR_04', gone: 'ERR_05', lineGone: 'ERR_06' },
    sourceSave: { monthClosed: 'ERR_01', noNumber: 'ERR_02' },
    delete: { monthClosed: 'ERR_01', confirmed: 'ERR_02', posted: 'ERR_03', gone: 'ERR_04' },
  },
  sources: ['PO_NO', 'Q2_NO', 'FP_NO', 'WEB_ORDER_SHOP_NO'],
  // A return refers to the line, so it is held.
  isHeld: (line) => line.RTN_YN === '1',
  hasDueDate: true,
  edit: {
    quantity: quantityCheck({
      path: ApiPaths.PUR.PUR_QTY_CHECK,
      reply: ['PO_NO', 'Q2_NO', 'FP_NO', 'PUR_NO', 'PUR_QTY', 'PO_QTY_RED', 'Q2_QTY_RED', 'FP_QTY_RED', 'RTN_QTY'],
      rules: [
        beyondSource({
          source: 'PO_NO',
          unless: 'Q2_NO',
          left: 'PO_QTY_RED',
          taken: 'PUR_QTY',
          message: '매입수량이 참조한 발주수량보다 큽니다.',
        }),
        [({ PUR_NO, RTN_QTY }, entered) => PUR_NO !== '' && entered < RTN_QTY, '매입수량이 참조된 반품수량보다 작습니다.'],
        beyondSource({ source: 'Q2_NO', left: 'Q2_QTY_RED', taken: 'PUR_QTY', message: '매입수량이 참조한 검사수량보다 큽니다.' }),
        beyondSource({ source: 'FP_NO', left: 'FP_QTY_RED', taken: 'PUR_QTY', message: '매입수량이 참조한 구매수량보다 큽니다.' }),
      ],
    }),
    // VAT inclusion is open just for lines without a return, order or inspection; FP_NO does not
    // close it.
    vatInclude: (line) => line.RTN_YN !== '1' && !line.PO_NO && !line.Q2_NO,
  },
});

/**
 * Both sources below save through this one path.
 */
export const receiptReference = goodsTradeReference(receipt, ApiPaths.PUR.PUR_REF_SAVE, { takesAnyDate: true });

/**
 * The remainder names the ordered quantity first, then those already taken.
 */
export const openOrders = receiptReference.source({
  word: '발주',
  state: { label: '발주마감', text: '미마감' },
  names: { number: 'PO_NO', date: 'PO_DT', line: 'PO_ITM_LINE_NO' },
  remark: 'MEMO',
  path: ApiPaths.PUR.PUR_PO_REF_SELECT,
  remainder: { path: ApiPaths.PUR.PUR_PO_REF_QTY_CHECK, left: ['PO_QTY', 'APL_PUR_QTY', 'R2_QTY', 'R5_QTY'] },
  lots: 'IN',
});

/** Goods that have passed wait where they were inspected. */
export const passedInspections = receiptReference.source({
  word: '검사',
  state: { label: '합격여부', text: '합격' },
  names: { number: 'Q2_NO', date: 'Q2_DT', line: 'Q2_LINE_NO' },
  remark: 'MEMO',
  path: ApiPaths.PUR.PUR_QC_REF_SELECT,
  remainder: { path: ApiPaths.PUR.PUR_QC_REF_QTY_CHECK, left: ['REF_QTY_CAL'] },
  lots: 'IN',
  inWarehouse: true,
});

/**
 * Filters on purSlipSt, the same key as the document head.
 */
export const receiptList = goodsTradeList(receipt, {
  from: 'frPurDate',
  to: 'toPurDate',
  state: 'purSlipSt',
  table: 'PM_PUR',
  done: 'messageBox',
});
