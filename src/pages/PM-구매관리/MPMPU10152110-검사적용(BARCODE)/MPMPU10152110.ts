/*
 * Builds the barcode page for applying passed inspections to a receipt, from
 * passedInspections.labels.
 */
import { referenceBarcodePage } from '../../../families/reference-barcode/reference-barcode';
import { passedInspections } from '../receipt';

export const MPMPU10152110 = referenceBarcodePage({ ...passedInspections.labels, title: '구매관리 ▶ 입고입력(검사적용) ▶ 검사적용' });
