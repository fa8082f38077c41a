/*
 * Declares the purchase order once, as names, paths, error codes and rules, and derives its list
 * from that declaration. The head's states decide whether the whole order is locked, while flags
 * on each line decide which of its fields stay free. A changed quantity is checked against figures
 * fetched from the server.
 */
import { check, confirm, exclude } from '../../engine/delete-flow';
import { notBelow, quantityCheck } from '../../families/document/quantity-checks';
import { tradeList } from '../../families/trade/trade-list';
import { type OrderLine, tradeOrder } from '../../families/trade/trade-order';
import { exact } from '../../services/amount-calc';
import { ApiPaths, documentPaths } from '../../services/api-paths';

/** Until an inspection refers to the line: from then on what was agreed stands, and only the quantity can change. */
const isFree = (line: OrderLine): boolean => line.QC_REF_YN !== '1';

/**
 * Error codes mean different things per call: ERR_01 is a missing number on save but a confirmed
 * order on delete, so each map must follow its own call. Of the quantity rules, the request rule
 * compares the increase: with 10 saved and 5 left, 15 passes and 16 is refused.
 */
export const purchaseOrder = tradeOrder({
  side: 'purchase',
  word: '발주',
  names: {
    number: { head: 'poNo', field: 'PO_NO' },
    date: { head: 'poDate', field: 'PO_DT' },
    amounts: { quantity: 'PO_QTY', price: 'PO_UC', amount: 'PO_AMT', amountKor: 'PO_AMT_KOR', vat: 'PO_VAT', sum: 'PO_AMT_SUM' },
    states: [
      { head: 'poCfSt', field: 'PO_CF_ST', label: '발주확정', names: { 0: '미확정', 1: '확정' }, locks: { 1: 'confirmed' } },
      {
        head: 'poClsSt',
        field: 'PO_CLS_ST',
        label: '발주마감',
        names: { 1: '진행', 2: '보류', 3: '마감' },
        locks: { 2: 'onHold', 3: 'closed' },
      },
    ],
  },
  paths: documentPaths(ApiPaths.PUR, 'PO'),
  codes: {
    save: { noNumber: 'ERR_01', confirmed: 'ERR_02', onHold: 'ERR_03', closed: 'ERR_04', gone: 'ERR_05', lineGone: 'ERR_06' },
    headSave: { confirmed: 'ERR_01', onHold: 'ERR_02', closed: 'ERR_03', gone: 'ERR_04' },
    delete: { confirmed: 'ERR_01', onHold: 'ERR_02', closed: 'ERR_03', gone: 'ERR_04' },
  },
  // Anything but '1' in poClsSt locks, an empty state included.
  locked: (head) => head['poCfSt'] === '1' || head['poClsSt'] !== '1',
  // Kept on the head, where hasFixedLines reads it.
  dependence: (row) => ({ isPoReqYn: !!row.PO_REQ_YN }),
  // An order made from a request keeps its set of lines.
  hasFixedLines: (head) => !!head.isPoReqYn,
  free: { QC_YN_NM: isFree, price: isFree, DUE_DT: (line) => isFree(line) && !line.PUR_YN },
  deleted: '삭제되었습니다',
  inspections: 'PO_QC_YN',
  edit: {
    quantity: quantityCheck({
      path: ApiPaths.PUR.PO_QTY_CHECK,
      reply: ['REF_PO_NO', 'REF_PO_REQ_NO', 'PO_QTY', 'APL_PUR_QTY', 'R2_QTY', 'R5_QTY', 'REF_QTY_CAL'],
      rules: [
        [({ REF_PO_NO, APL_PUR_QTY }, entered) => REF_PO_NO !== '' && entered < APL_PUR_QTY, '발주수량이 매입참조된 수량보다 작습니다.'],
        [
          ({ REF_PO_REQ_NO, REF_QTY_CAL, PO_QTY }, entered) => REF_PO_REQ_NO !== '' && REF_QTY_CAL < exact(entered - PO_QTY),
          '발주수량이 발주요청수량보다 큽니다.',
        ],
        notBelow('R2_QTY', '발주수량이 입고검사의뢰수량보다 작습니다.'),
        notBelow('R5_QTY', '발주수량이 수입검사의뢰수량보다 작습니다.'),
      ],
    }),
    refusals: 'systemAlert',
  },
});

/**
 * Its state keys must match the heads declared above.
 */
export const purchaseOrderList = tradeList(purchaseOrder, {
  from: 'frPoDate',
  to: 'toPoDate',
  states: ['poCfSt', 'poClsSt'],
  alerts: { refusal: 'systemAlert', done: 'messageBox' },
  // Unticks excluded orders before asking, so the question comes last.
  deletion: () => [check, exclude('untick'), confirm],
});
