/*
 * Builds the detail page where a listed receipt is edited.
 */
import { documentPage } from '../../../families/document/document-page';
import { receipt } from '../receipt';

export const MPMPU10153100 = documentPage({ ...receipt.edit, title: '구매관리 ▶ 입고수정 ▶ 입고수정상세' });
