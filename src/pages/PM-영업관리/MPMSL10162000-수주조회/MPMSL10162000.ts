/*
 * Builds the sales order list for inquiry; its detail page is MPMSL10162100.
 */
import { listPage } from '../../../families/document-list/document-list';
import { salesOrderList } from '../sales-order';

export const MPMSL10162000 = listPage({ ...salesOrderList.inquiry, title: '영업관리 ▶ 수주조회', detail: 'MPMSL10162100' });
