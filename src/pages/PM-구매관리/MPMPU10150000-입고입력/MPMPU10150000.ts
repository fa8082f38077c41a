/*
 * Joins the receipt's entry settings and a title into a page.
 */
import { documentPage } from '../../../families/document/document-page';
import { receipt } from '../receipt';

export const MPMPU10150000 = documentPage({ ...receipt.entry, title: '구매관리 ▶ 입고입력' });
