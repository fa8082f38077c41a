/*
 * Builds the page for applying open orders, with MPMPU10151110 for barcodes.
 */
import { referenceApplyPage } from '../../../families/reference-apply/reference-apply';
import { openOrders } from '../receipt';

export const MPMPU10151100 = referenceApplyPage({
  ...openOrders.lines,
  title: '구매관리 ▶ 입고입력(발주적용) ▶ 발주적용',
  barcode: 'MPMPU10151110',
});
