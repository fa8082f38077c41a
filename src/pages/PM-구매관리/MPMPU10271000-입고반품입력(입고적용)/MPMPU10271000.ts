/*
 * Builds the head page of a purchase return made from receipts, with MPMPU10271100 as its next
 * step.
 */
import { referenceHeadPage } from '../../../families/reference-head/reference-head';
import { purchaseReturnReference } from '../purchase-return';

export const MPMPU10271000 = referenceHeadPage({
  ...purchaseReturnReference.head,
  title: '구매관리 ▶ 입고반품입력(입고적용)',
  next: { label: '입고적용', page: 'MPMPU10271100' },
});
