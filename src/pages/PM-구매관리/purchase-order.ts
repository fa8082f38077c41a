import { type OrderLine, type OrderRow, tradeOrder } from '../../families/document/trade-order';
import { ApiPaths, documentPaths } from '../../services/api-paths';

export type PurchaseOrderRow = OrderRow<'PO', 'CF' | 'CLS'>;

/** An inspection refers to the line: what was agreed on stands, and only the quantity can still change. */
const isFree = (line: OrderLine<'PO', 'CF' | 'CLS'>): boolean => line.QC_REF_YN !== '1';

export const purchaseOrder = tradeOrder({
  side: 'purchase',
  word: '발주',
  names: {
    number: { head: 'poNo', field: 'PO_NO' },
    date: { head: 'poDate', field: 'PO_DT' },
    amounts: { quantity: 'PO_QTY', price: 'PO_UC', amount: 'PO_AMT', amountKor: 'PO_AMT_KOR', vat: 'PO_VAT', sum: 'PO_AMT_SUM' },
    states: [
      { head: 'poCfSt', field: 'PO_CF_ST', label: '발주확정', names: { 0: '미확정', 1: '확정' } },
      { head: 'poClsSt', field: 'PO_CLS_ST', label: '발주마감', names: { 1: '진행', 2: '보류', 3: '마감' } },
    ],
  },
  paths: documentPaths(ApiPaths.PUR, 'PO'),
  headCodes: 1,
  locked: (head) => head.poCfSt === '1' || head.poClsSt !== '1',
  dependence: (row) => ({ isPoReqYn: !!row.PO_REQ_YN }),
  isSettled: (head) => !!head.isPoReqYn,
  free: { QC_YN_NM: isFree, price: isFree, DUE_DT: (line) => isFree(line) && !line.PUR_YN },
  deleted: '삭제되었습니다',
  inspections: 'PO_QC_YN',
});
