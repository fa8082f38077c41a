/*
 * Builds the purchase return list for inquiry, which names MPMPU10273100 as its detail page.
 */
import { listPage } from '../../../families/document-list/document-list';
import { purchaseReturnList } from '../purchase-return';

export const MPMPU10273000 = listPage({ ...purchaseReturnList.inquiry, title: '구매관리 ▶ 입고반품조회', detail: 'MPMPU10273100' });
