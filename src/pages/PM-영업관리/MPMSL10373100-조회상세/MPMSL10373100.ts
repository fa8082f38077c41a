/*
 * Builds the inquiry detail of a sales return, opposite the editable MPMSL10372100.
 */
import { inquiryDetailPage } from '../../../families/document-inquiry/document-inquiry';
import { salesReturn } from '../sales-return';

export const MPMSL10373100 = inquiryDetailPage({ ...salesReturn.inquiry, title: '영업관리 ▶ 출고반품조회 ▶ 출고반품조회상세' });
