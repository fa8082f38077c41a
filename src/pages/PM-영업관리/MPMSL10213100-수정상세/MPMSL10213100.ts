/*
 * Builds the detail page where a listed shipment is edited.
 */
import { documentPage } from '../../../families/document/document-page';
import { shipment } from '../shipment';

export const MPMSL10213100 = documentPage({ ...shipment.edit, title: '영업관리 ▶ 출고수정 ▶ 출고수정상세' });
