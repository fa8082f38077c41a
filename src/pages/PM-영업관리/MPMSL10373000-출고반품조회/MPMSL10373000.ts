/*
 * Builds the sales return list for inquiry; its detail page is MPMSL10373100.
 */
import { listPage } from '../../../families/document-list/document-list';
import { salesReturnList } from '../sales-return';

export const MPMSL10373000 = listPage({ ...salesReturnList.inquiry, title: '영업관리 ▶ 출고반품조회', detail: 'MPMSL10373100' });
