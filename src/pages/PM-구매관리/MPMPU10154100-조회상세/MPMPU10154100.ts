/*
 * Builds the inquiry detail of a receipt, opposite the editable MPMPU10153100.
 */
import { inquiryDetailPage } from '../../../families/document-inquiry/document-inquiry';
import { receipt } from '../receipt';

export const MPMPU10154100 = inquiryDetailPage({ ...receipt.inquiry, title: '구매관리 ▶ 입고조회 ▶ 입고조회상세' });
