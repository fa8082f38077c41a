/*
 * Lists stock adjustments for editing and names MPMIT10521100 as their detail page.
 */
import { listPage } from '../../../families/document-list/document-list';
import { adjustmentList } from '../adjustment';

export const MPMIT10521000 = listPage({ ...adjustmentList.edit, title: '재고관리 ▶ 재고조정수정', detail: 'MPMIT10521100' });
