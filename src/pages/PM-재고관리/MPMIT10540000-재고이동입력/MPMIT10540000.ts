/*
 * Enters a new stock movement as `newMovement` declares it.
 */
import { documentPage } from '../../../families/document/document-page';
import { newMovement } from '../movement';

export const MPMIT10540000 = documentPage({ ...newMovement, title: '재고관리 ▶ 재고이동입력' });
