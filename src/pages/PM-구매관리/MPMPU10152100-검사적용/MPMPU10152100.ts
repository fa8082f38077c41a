/*
 * Builds the page for applying passed inspections to a receipt, with MPMPU10152110 for barcodes.
 */
import { referenceApplyPage } from '../../../families/reference-apply/reference-apply';
import { passedInspections } from '../receipt';

export const MPMPU10152100 = referenceApplyPage({
  ...passedInspections.lines,
  title: '구매관리 ▶ 입고입력(검사적용) ▶ 검사적용',
  barcode: 'MPMPU10152110',
});
