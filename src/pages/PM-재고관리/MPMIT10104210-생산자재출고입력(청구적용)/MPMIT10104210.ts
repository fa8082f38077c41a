/*
 * Takes the shared head of a release by reference and sends the user on to MPMIT10104211.
 */
import { referenceHeadPage } from '../../../families/reference-head/reference-head';
import { releaseReferenceHead } from '../release-reference';

export const MPMIT10104210 = referenceHeadPage({
  ...releaseReferenceHead,
  title: '재고관리 ▶ 생산자재출고입력(청구적용)',
  next: { label: '청구적용', page: 'MPMIT10104211' },
});
