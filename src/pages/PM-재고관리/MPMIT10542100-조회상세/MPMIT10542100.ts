/*
 * Shows a saved stock movement for inquiry, from the same declaration as its edit page.
 */
import { inquiryDetailPage } from '../../../families/document-inquiry/document-inquiry';
import { savedMovement } from '../movement';

export const MPMIT10542100 = inquiryDetailPage({ ...savedMovement, title: '재고관리 ▶ 재고이동조회 ▶ 재고이동조회상세' });
