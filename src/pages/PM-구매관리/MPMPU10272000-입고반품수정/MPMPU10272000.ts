/*
 * Builds the purchase return list for editing; its detail page is MPMPU10272100.
 */
import { listPage } from '../../../families/document-list/document-list';
import { purchaseReturnList } from '../purchase-return';

export const MPMPU10272000 = listPage({ ...purchaseReturnList.edit, title: '구매관리 ▶ 입고반품수정', detail: 'MPMPU10272100' });
