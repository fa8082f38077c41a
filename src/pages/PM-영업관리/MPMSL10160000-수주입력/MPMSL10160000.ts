/*
 * Builds the page where a sales order is entered directly.
 */
import { documentPage } from '../../../families/document/document-page';
import { salesOrder } from '../sales-order';

export const MPMSL10160000 = documentPage({ ...salesOrder.entry, title: '영업관리 ▶ 수주입력' });
