/*
 * Builds the head page of a receipt made from orders; MPMPU10151100 comes next.
 */
import { referenceHeadPage } from '../../../families/reference-head/reference-head';
import { receiptReference } from '../receipt';

export const MPMPU10151000 = referenceHeadPage({
  ...receiptReference.head,
  title: '구매관리 ▶ 입고입력(발주적용)',
  next: { label: '발주적용', page: 'MPMPU10151100' },
});
