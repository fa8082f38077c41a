/*
 * Edits a saved stock movement, entirely as `savedMovement` declares it.
 */
import { documentPage } from '../../../families/document/document-page';
import { savedMovement } from '../movement';

export const MPMIT10541100 = documentPage({ ...savedMovement, title: '재고관리 ▶ 재고이동수정 ▶ 재고이동수정상세' });
