/*
 * Builds the inquiry detail of a purchase return, the counterpart of the editable MPMPU10272100.
 */
import { inquiryDetailPage } from '../../../families/document-inquiry/document-inquiry';
import { purchaseReturn } from '../purchase-return';

export const MPMPU10273100 = inquiryDetailPage({ ...purchaseReturn.inquiry, title: '구매관리 ▶ 입고반품조회 ▶ 입고반품조회상세' });
