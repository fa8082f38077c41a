/*
 * Builds the page on which MPMPU10122000 shows a single purchase order.
 */
import { inquiryDetailPage } from '../../../families/document-inquiry/document-inquiry';
import { purchaseOrder } from '../purchase-order';

export const MPMPU10122100 = inquiryDetailPage({ ...purchaseOrder.inquiry, title: '구매관리 ▶ 발주조회 ▶ 발주조회상세' });
