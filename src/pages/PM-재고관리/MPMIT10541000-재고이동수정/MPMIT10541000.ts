/*
 * Lists stock movements for editing and names MPMIT10541100 as their detail page.
 */
import { listPage } from '../../../families/document-list/document-list';
import { movementList } from '../movement';

export const MPMIT10541000 = listPage({ ...movementList.edit, title: '재고관리 ▶ 재고이동수정', detail: 'MPMIT10541100' });
