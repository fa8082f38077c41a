/*
 * Builds the detail page where a purchase return listed by MPMPU10272000 is edited.
 */
import { documentPage } from '../../../families/document/document-page';
import { purchaseReturn } from '../purchase-return';

export const MPMPU10272100 = documentPage({ ...purchaseReturn.edit, title: '구매관리 ▶ 입고반품수정 ▶ 입고반품수정상세' });
