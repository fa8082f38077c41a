/*
 * Builds the list in which purchase orders are changed, with four actions that confirm, close, or
 * take either back. Each action names the path of its check, while all four write through
 * PO_ST_UPDATE.
 */
import { listPage } from '../../../families/document-list/document-list';
import { updateCheckedState } from '../../../families/document-list/list-actions';
import type { OrderRow } from '../../../families/trade/trade-order';
import { ApiPaths } from '../../../services/api-paths';
import { purchaseOrderList } from '../purchase-order';

const { PO_ST_UPDATE, PO_CF_ST_CHECK, PO_CLS_ST_CHECK } = ApiPaths.PUR;

/** `path` and `GUBUN`: how the server is asked which orders can't take the state. */
const change = (label: string, act: string, path: string, GUBUN: 'CONFIRM' | 'CANCEL', state: Partial<OrderRow>) =>
  updateCheckedState<OrderRow>({ label, act, check: { path, GUBUN }, path: PO_ST_UPDATE, key: 'PO_NO', state });

/**
 * This actions array replaces the one spread in above, so the list's own actions are added again
 * at the end; otherwise they would be lost.
 */
export const MPMPU10121000 = listPage({
  ...purchaseOrderList.edit,
  title: '구매관리 ▶ 발주수정',
  detail: 'MPMPU10121100',
  actions: [
    change('발주\n확정', '확정', PO_CF_ST_CHECK, 'CONFIRM', { PO_CF_ST: '1', PO_CF_ST_NM: '확정' }),
    change('확정\n취소', '확정취소', PO_CF_ST_CHECK, 'CANCEL', { PO_CF_ST: '0', PO_CF_ST_NM: '미확정' }),
    change('발주\n마감', '마감', PO_CLS_ST_CHECK, 'CONFIRM', { PO_CLS_ST: '3', PO_CLS_ST_NM: '마감' }),
    change('마감\n취소', '마감취소', PO_CLS_ST_CHECK, 'CANCEL', { PO_CLS_ST: '1', PO_CLS_ST_NM: '진행' }),
    ...purchaseOrderList.edit.actions,
  ],
});
