/*
 * Lists stock movements for inquiry and names MPMIT10542100 as their detail page.
 */
import { listPage } from '../../../families/document-list/document-list';
import { movementList } from '../movement';

export const MPMIT10542000 = listPage({ ...movementList.inquiry, title: '재고관리 ▶ 재고이동조회', detail: 'MPMIT10542100' });
