/*
 * Builds the receipt's head page like MPMPU10151000, but leads on to inspections in MPMPU10152100.
 */
import { referenceHeadPage } from '../../../families/reference-head/reference-head';
import { receiptReference } from '../receipt';

export const MPMPU10152000 = referenceHeadPage({
  ...receiptReference.head,
  title: '구매관리 ▶ 입고입력(검사적용)',
  next: { label: '검사적용', page: 'MPMPU10152100' },
});
