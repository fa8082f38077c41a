/*
 * Lists releases for editing and names MPMIT10104231 as their detail page.
 */
import { listPage } from '../../../families/document-list/document-list';
import { releaseList } from '../release';

export const MPMIT10104230 = listPage({ ...releaseList.edit, title: '재고관리 ▶ 생산자재출고수정', detail: 'MPMIT10104231' });
