/*
 * Declares the sales shipment as a goods trade document and builds everything else here from it.
 * The declaration gives the names, paths, error codes and quantity rules. `shipmentReference` then
 * ties it to the path that saves references, and the two sources say from which orders or
 * inspections its lines may be taken. `shipmentList` adds the list's criteria. All of these are
 * made once, when the module loads, so `shipment` has to come before the others.
 */
import { beyondSource, notBelow, quantityCheck } from '../../families/document/quantity-checks';
import { goodsTrade } from '../../families/trade/goods-trade';
import { goodsTradeList } from '../../families/trade/goods-trade-list';
import { goodsTradeReference } from '../../families/trade/goods-trade-reference';
import { ApiPaths, documentPaths } from '../../services/api-paths';
import { EnvSettings } from '../../services/env-settings';

/** Which documents bound a shipment is the company's choice. */
const isBoundBy =
  (...codes: string[]) =>
  (): boolean =>
    codes.includes(EnvSettings.EST_SO_REF_YN);

/**
 * The order and estimate rules hang on `EST_SO_REF_YN`, which `isBoundBy` reads when a rule is
 * asked, not when this is declared. With '1' only the estimate bounds the quantity, with '2' only
 * the order, with '3' both, and with another value neither. The rules for inspections and `FO_NO`
 * carry no such condition.
 */
export const shipment = goodsTrade({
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
  codes: {
    save: { monthClosed: 'ERR_01', noNumber: 'ERR_02', confirmed: 'ERR_03', posted: 'ERR_04', gone: 'ERR_05', lineGone: 'ERR_06' },
    sourceSave: { monthClosed: 'ERR_01', noNumber: 'ERR_02' },
    delete: { monthClosed: 'ERR_01', confirmed: 'ERR_02', posted: 'ERR_03', gone: 'ERR_04' },
  },
  sources: ['SO_NO', 'EST_NO', 'Q1_NO', 'FO_NO', 'WEB_ORDER_SHOP_NO'],
  // Only the text '1' holds a line. A number 1 or a missing value doesn't.
  isHeld: (line) => line.RTN_YN === '1',
  hasDueDate: true,
  edit: {
    quantity: quantityCheck({
      path: ApiPaths.SALES.SALES_QTY_CHECK,
      reply: [
        'SALES_QTY',
        'RTN_QTY',
        'EST_NO',
        'SO_NO',
        'Q1_NO',
        'FO_NO',
        'REF_EST_QTY_RED',
        'REF_SO_QTY_RED',
        'REF_Q1_QTY_RED',
        'REF_FO_QTY_RED',
      ],
      rules: [
        notBelow('RTN_QTY', '매출수량이 참조된 반품수량보다 작습니다.'),
        beyondSource({
          source: 'SO_NO',
          unless: 'Q1_NO',
          left: 'REF_SO_QTY_RED',
          taken: 'SALES_QTY',
          message: '참조한 수주수량보다 매출수량이 더 큽니다.',
          applies: isBoundBy('2', '3'),
        }),
        beyondSource({
          source: 'EST_NO',
          unless: 'Q1_NO',
          left: 'REF_EST_QTY_RED',
          taken: 'SALES_QTY',
          message: '참조한 견적수량보다 매출수량이 더 큽니다.',
          applies: isBoundBy('1', '3'),
        }),
        beyondSource({ source: 'Q1_NO', left: 'REF_Q1_QTY_RED', taken: 'SALES_QTY', message: '참조한 검사수량보다 매출수량이 더 큽니다.' }),
        beyondSource({ source: 'FO_NO', left: 'REF_FO_QTY_RED', taken: 'SALES_QTY', message: '매출수량이 참조한 주문수량보다 더 큽니다.' }),
      ],
    }),
    // Turns on the same flag as `isHeld`, the other way round: a held line gives false here, and
    // every other line true.
    vatInclude: (line) => line.RTN_YN !== '1',
    afterPrice: 'price',
  },
});

/**
 * Both sources below are made from this one, so they share the shipment's declaration and its save
 * path.
 */
export const shipmentReference = goodsTradeReference(shipment, ApiPaths.SALES.SALES_REF_SAVE);

/**
 * The remainder is declared with four reply fields, where an inspection has the single
 * `REF_QTY_CAL`. Orders don't set `inWarehouse` either.
 */
export const openOrders = shipmentReference.source({
  word: '수주',
  state: { label: '수주마감', text: '미마감' },
  names: { number: 'SO_NO', date: 'SO_DT', line: 'SO_ITM_LINE_NO' },
  remark: 'MEMO',
  path: ApiPaths.SALES.SALES_SO_REF_SELECT,
  remainder: { path: ApiPaths.SALES.SALES_SO_REF_QTY_CHECK, left: ['SO_QTY', 'APL_SALES_QTY', 'R1_QTY', 'R4_QTY'] },
  lots: 'OUT',
});

/** Goods that have passed wait where they were inspected. */
export const passedInspections = shipmentReference.source({
  word: '검사',
  state: { label: '합격여부', text: '합격' },
  names: { number: 'Q1_NO', date: 'Q1_DT', line: 'Q1_LINE_NO' },
  remark: 'MEMO',
  path: ApiPaths.SALES.SALES_QC_REF_SELECT,
  remainder: { path: ApiPaths.SALES.SALES_QC_REF_QTY_CHECK, left: ['REF_QTY_CAL'] },
  lots: 'OUT',
  inWarehouse: true,
});

/**
 * `salesSlipSt` is also the name of the state in the head of `shipment`, so a change of one has to
 * be weighed against the other.
 */
export const shipmentList = goodsTradeList(shipment, {
  from: 'frSalesDate',
  to: 'toSalesDate',
  state: 'salesSlipSt',
  table: 'PM_SALES',
  done: 'systemAlert',
});
