/*
 * Lists releases for inquiry and names MPMIT10104241 as their detail page.
 */
import { listPage } from '../../../families/document-list/document-list';
import { releaseList } from '../release';

export const MPMIT10104240 = listPage({ ...releaseList.inquiry, title: '재고관리 ▶ 생산자재출고조회', detail: 'MPMIT10104241' });
