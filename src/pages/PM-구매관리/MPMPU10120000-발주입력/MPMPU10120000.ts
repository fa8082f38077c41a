/*
 * Joins the purchase order's entry settings and a title into a page.
 */
import { documentPage } from '../../../families/document/document-page';
import { purchaseOrder } from '../purchase-order';

export const MPMPU10120000 = documentPage({ ...purchaseOrder.entry, title: '구매관리 ▶ 발주입력' });
