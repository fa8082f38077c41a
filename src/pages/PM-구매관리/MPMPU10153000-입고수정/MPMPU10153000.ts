/*
 * Builds the receipt list for editing; its detail page is MPMPU10153100.
 */
import { listPage } from '../../../families/document-list/document-list';
import { receiptList } from '../receipt';

export const MPMPU10153000 = listPage({ ...receiptList.edit, title: '구매관리 ▶ 입고수정', detail: 'MPMPU10153100' });
