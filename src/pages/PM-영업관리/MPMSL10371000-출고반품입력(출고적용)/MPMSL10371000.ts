/*
 * Builds the head page of a sales return made from shipments, with MPMSL10371100 as next step.
 */
import { referenceHeadPage } from '../../../families/reference-head/reference-head';
import { salesReturnReference } from '../sales-return';

export const MPMSL10371000 = referenceHeadPage({
  ...salesReturnReference.head,
  title: '영업관리 ▶ 출고반품입력(출고적용)',
  next: { label: '출고적용', page: 'MPMSL10371100' },
});
