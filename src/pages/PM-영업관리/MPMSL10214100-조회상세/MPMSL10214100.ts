/*
 * Builds the inquiry detail of a shipment, opposite the editable MPMSL10213100.
 */
import { inquiryDetailPage } from '../../../families/document-inquiry/document-inquiry';
import { shipment } from '../shipment';

export const MPMSL10214100 = inquiryDetailPage({ ...shipment.inquiry, title: '영업관리 ▶ 출고조회 ▶ 출고조회상세' });
