/*
 * Edits a saved stock adjustment, entirely as `savedAdjustment` declares it.
 */
import { documentPage } from '../../../families/document/document-page';
import { savedAdjustment } from '../adjustment';

export const MPMIT10521100 = documentPage({ ...savedAdjustment, title: '재고관리 ▶ 재고조정수정 ▶ 재고조정수정상세' });
