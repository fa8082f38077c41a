/*
 * Builds the inquiry detail of a sales order, opposite the editable MPMSL10161100.
 */
import { inquiryDetailPage } from '../../../families/document-inquiry/document-inquiry';
import { salesOrder } from '../sales-order';

export const MPMSL10162100 = inquiryDetailPage({ ...salesOrder.inquiry, title: '영업관리 ▶ 수주조회 ▶ 수주조회상세' });
