/*
 * Builds the shipment list for inquiry; its detail page is MPMSL10214100.
 */
import { listPage } from '../../../families/document-list/document-list';
import { shipmentList } from '../shipment';

export const MPMSL10214000 = listPage({ ...shipmentList.inquiry, title: '영업관리 ▶ 출고조회', detail: 'MPMSL10214100' });
