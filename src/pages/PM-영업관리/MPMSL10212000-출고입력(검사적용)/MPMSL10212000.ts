/*
 * Builds the head page of a shipment made from inspections, with MPMSL10212100 next.
 */
import { referenceHeadPage } from '../../../families/reference-head/reference-head';
import { shipmentReference } from '../shipment';

export const MPMSL10212000 = referenceHeadPage({
  ...shipmentReference.head,
  title: '영업관리 ▶ 출고입력(검사적용)',
  next: { label: '검사적용', page: 'MPMSL10212100' },
});
