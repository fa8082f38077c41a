/*
 * Lists stock adjustments for inquiry and names MPMIT10522100 as their detail page.
 */
import { listPage } from '../../../families/document-list/document-list';
import { adjustmentList } from '../adjustment';

export const MPMIT10522000 = listPage({ ...adjustmentList.inquiry, title: '재고관리 ▶ 재고조정조회', detail: 'MPMIT10522100' });
