/*
 * Builds the sales return list for editing; its detail page is MPMSL10372100.
 */
import { listPage } from '../../../families/document-list/document-list';
import { salesReturnList } from '../sales-return';

export const MPMSL10372000 = listPage({ ...salesReturnList.edit, title: '영업관리 ▶ 출고반품수정', detail: 'MPMSL10372100' });
