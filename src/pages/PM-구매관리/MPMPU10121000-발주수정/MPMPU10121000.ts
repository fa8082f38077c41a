import { listPage } from '../../../families/document-list/document-list';
import { updateCheckedState } from '../../../families/document-list/list-actions';
import { ApiPaths } from '../../../services/api-paths';
import type { PurchaseOrderRow } from '../purchase-order';
import { purchaseOrderList } from '../purchase-order-list';

const update = { path: ApiPaths.PUR.PO_ST_UPDATE, key: 'PO_NO' } as const;

export const MPMPU10121000 = listPage({
  ...purchaseOrderList.edit,
  title: '구매관리 ▶ 발주수정',
  detail: 'MPMPU10121100',
  actions: [
    updateCheckedState<PurchaseOrderRow>({
      ...update,
      label: '발주\n확정',
      act: '확정',
      check: { path: ApiPaths.PUR.PO_CF_ST_CHECK, GUBUN: 'CONFIRM' },
      state: { PO_CF_ST: '1', PO_CF_ST_NM: '확정' },
    }),
    updateCheckedState<PurchaseOrderRow>({
      ...update,
      label: '확정\n취소',
      act: '확정취소',
      check: { path: ApiPaths.PUR.PO_CF_ST_CHECK, GUBUN: 'CANCEL' },
      state: { PO_CF_ST: '0', PO_CF_ST_NM: '미확정' },
    }),
    updateCheckedState<PurchaseOrderRow>({
      ...update,
      label: '발주\n마감',
      act: '마감',
      check: { path: ApiPaths.PUR.PO_CLS_ST_CHECK, GUBUN: 'CONFIRM' },
      state: { PO_CLS_ST: '3', PO_CLS_ST_NM: '마감' },
    }),
    updateCheckedState<PurchaseOrderRow>({
      ...update,
      label: '마감\n취소',
      act: '마감취소',
      check: { path: ApiPaths.PUR.PO_CLS_ST_CHECK, GUBUN: 'CANCEL' },
      state: { PO_CLS_ST: '1', PO_CLS_ST_NM: '진행' },
    }),
    ...purchaseOrderList.edit.actions,
  ],
});
