/*
 * Builds the detail page where a listed sales order is edited.
 */
import { documentPage } from '../../../families/document/document-page';
import { salesOrder } from '../sales-order';

export const MPMSL10161100 = documentPage({ ...salesOrder.edit, title: '영업관리 ▶ 수주수정 ▶ 수주수정상세' });
