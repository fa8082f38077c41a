/*
 * Builds the page that MPMPU10121000 opens for changing an order.
 */
import { documentPage } from '../../../families/document/document-page';
import { purchaseOrder } from '../purchase-order';

export const MPMPU10121100 = documentPage({ ...purchaseOrder.edit, title: '구매관리 ▶ 발주수정 ▶ 발주수정상세' });
