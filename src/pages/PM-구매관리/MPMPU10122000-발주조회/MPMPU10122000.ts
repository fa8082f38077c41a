/*
 * Builds the inquiry list of purchase orders, with MPMPU10122100 as detail.
 */
import { listPage } from '../../../families/document-list/document-list';
import { purchaseOrderList } from '../purchase-order';

export const MPMPU10122000 = listPage({ ...purchaseOrderList.inquiry, title: '구매관리 ▶ 발주조회', detail: 'MPMPU10122100' });
