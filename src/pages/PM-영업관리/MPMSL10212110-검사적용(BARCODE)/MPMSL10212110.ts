/*
 * Builds the barcode counterpart of MPMSL10212100, from the same passedInspections source.
 */
import { referenceBarcodePage } from '../../../families/reference-barcode/reference-barcode';
import { passedInspections } from '../shipment';

export const MPMSL10212110 = referenceBarcodePage({ ...passedInspections.labels, title: '영업관리 ▶ 출고입력(검사적용) ▶ 검사적용' });
