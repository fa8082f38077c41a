/*
 * Builds the page that applies open order lines to a shipment, by list or barcode.
 */
import { referenceApplyPage } from '../../../families/reference-apply/reference-apply';
import { openOrders } from '../shipment';

export const MPMSL10211100 = referenceApplyPage({
  ...openOrders.lines,
  title: '영업관리 ▶ 출고입력(수주적용) ▶ 수주적용',
  barcode: 'MPMSL10211110',
});
