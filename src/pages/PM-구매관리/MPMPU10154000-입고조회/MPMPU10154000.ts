/*
 * Builds the receipt list for inquiry; its detail page is MPMPU10154100.
 */
import { listPage } from '../../../families/document-list/document-list';
import { receiptList } from '../receipt';

export const MPMPU10154000 = listPage({ ...receiptList.inquiry, title: '구매관리 ▶ 입고조회', detail: 'MPMPU10154100' });
