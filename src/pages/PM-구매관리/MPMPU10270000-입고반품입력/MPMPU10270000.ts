/*
 * Builds the page where a purchase return is entered directly.
 */
import { documentPage } from '../../../families/document/document-page';
import { purchaseReturn } from '../purchase-return';

export const MPMPU10270000 = documentPage({ ...purchaseReturn.entry, title: '구매관리 ▶ 입고반품입력' });
