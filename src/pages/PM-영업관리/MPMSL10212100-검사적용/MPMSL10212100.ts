/*
 * Builds the page that applies passed inspections to a shipment, by list or barcode.
 */
import { referenceApplyPage } from '../../../families/reference-apply/reference-apply';
import { passedInspections } from '../shipment';

export const MPMSL10212100 = referenceApplyPage({
  ...passedInspections.lines,
  title: '영업관리 ▶ 출고입력(검사적용) ▶ 검사적용',
  barcode: 'MPMSL10212110',
});
