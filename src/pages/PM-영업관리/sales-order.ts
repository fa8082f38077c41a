/*
 * Declares the sales order and derives its list. Links to other documents are read from the row
 * into two head flags, isEstYn and isAfterRefYn, and the predicates below combine these with the
 * closing state to lock head fields. Line fields are freed by flags on the line, some of them
 * together with the head.
 */
import { check, confirm, exclude } from '../../engine/delete-flow';
import { notBelow, quantityCheck } from '../../families/document/quantity-checks';
import { tradeList } from '../../families/trade/trade-list';
import { type OrderHead, type OrderLine, tradeOrder } from '../../families/trade/trade-order';
import { exact } from '../../services/amount-calc';
import { ApiPaths, documentPaths } from '../../services/api-paths';

/**
 * Also serves as the lock of the whole order.
 */
const isClsYn = (head: OrderHead): boolean => head['soClsSt'] === '1';

/** Later documents depend on the order, or none can any more. */
const isAfterRefYn = (head: OrderHead): boolean => isClsYn(head) || !!head.isAfterRefYn;
/** Or it comes from an estimate. */
const isAllRefYn = (head: OrderHead): boolean => !!head.isEstYn || isAfterRefYn(head);

/** Until a later document holds the line's quantity: from then on its price and dates are agreed. */
const isFree = (line: OrderLine): boolean => line.QTY_REF_YN !== '1';

/**
 * An order from an estimate has its customer locked but not greyed; greying waits for a later
 * document or closing. In the quantity check, the estimate rule compares the increase: with 10
 * saved and 5 left, 15 passes and 16 is refused. The other rules compare the quantity with what
 * later documents hold.
 */
export const salesOrder = tradeOrder({
  side: 'sales',
  word: '수주',
  names: {
    number: { head: 'soNo', field: 'SO_NO' },
    date: { head: 'soDate', field: 'SO_DT' },
    amounts: { quantity: 'SO_QTY', price: 'SO_UC', amount: 'SO_AMT', amountKor: 'SO_AMT_KOR', vat: 'SO_VAT', sum: 'SO_AMT_SUM' },
    states: [{ head: 'soClsSt', field: 'SO_CLS_ST', label: '수주마감', names: { 0: '미마감', 1: '마감' }, locks: { 1: 'closed' } }],
  },
  paths: documentPaths(ApiPaths.SALES, 'SO'),
  codes: {
    save: { noNumber: 'ERR_01', closed: 'ERR_02', gone: 'ERR_03', lineGone: 'ERR_04' },
    delete: { closed: 'ERR_01', gone: 'ERR_02' },
  },
  locked: isClsYn,
  // One '1' among the four flags is enough, and so is an H_PE_ST other than '1', a missing one
  // included.
  dependence: (row) => ({
    isEstYn: !!row.EST_NO,
    isAfterRefYn: [row.SO_SALES_YN, row.SO_R1_YN, row.SO_R4_YN, row.SO_RS_YN].includes('1') || row.H_PE_ST !== '1',
  }),
  locks: { date: { locked: isAfterRefYn }, custInfo: { locked: isAllRefYn, greyed: isAfterRefYn }, vatType: { locked: isAllRefYn } },
  free: {
    // The estimate fixes the item, whatever the line's own flags say.
    ITM_NM: (_line, head) => !head.isEstYn,
    VAT_INCLUDE_ST_NM: isFree,
    // Follows the inspection's reference, not the quantity's, so it can be closed while the price
    // is free.
    QC_YN_NM: (line) => line.QC_REF_YN !== '1',
    price: isFree,
    // Needs both: a free line and no estimate.
    PJT_NM: (line, head) => isFree(line) && !head.isEstYn,
    DUE_DT: isFree,
  },
  inspections: 'SO_QC_YN',
  edit: {
    quantity: quantityCheck({
      path: ApiPaths.SALES.SO_QTY_CHECK,
      reply: ['EST_NO', 'SO_QTY', 'REF_QTY_CAL', 'APL_SALES_QTY', 'LC_QTY', 'RS_REQ_QTY', 'PN_QTY', 'PE_QTY', 'PS_QTY', 'R1_QTY', 'R4_QTY'],
      rules: [
        [
          ({ EST_NO, REF_QTY_CAL, SO_QTY }, entered) => EST_NO !== '' && REF_QTY_CAL < exact(entered - SO_QTY),
          '수주수량이 참조한 견적수량보다 큽니다.',
        ],
        notBelow('APL_SALES_QTY', '수주수량이 참조된 매출적용수량보다 작습니다.'),
        notBelow('LC_QTY', '수주수량이 참조된 LC수량보다 작습니다.'),
        notBelow('RS_REQ_QTY', '수주수량이 출고의뢰수량보다 작습니다.'),
        notBelow('PN_QTY', '수주수량이 생산계획수량보다 작습니다.'),
        notBelow('PE_QTY', '수주수량이 생산의뢰수량보다 작습니다.'),
        notBelow('PS_QTY', '수주수량이 생산실적수량보다 작습니다.'),
        notBelow('R1_QTY', '수주수량이 출고검사의뢰수량보다 작습니다.'),
        notBelow('R4_QTY', '수주수량이 수출검사의뢰수량보다 작습니다.'),
      ],
    }),
    afterPrice: 'price',
  },
});

/**
 * Its one state filter is the closing state, as a sales order has no confirmation.
 */
export const salesOrderList = tradeList(salesOrder, {
  from: 'frSoDate',
  to: 'toSoDate',
  states: ['soClsSt'],
  alerts: { refusal: 'systemAlert', done: 'messageBox' },
  // Asks first, then excludes and keeps the ticks.
  deletion: () => [check, confirm, exclude('keepTicks')],
});
