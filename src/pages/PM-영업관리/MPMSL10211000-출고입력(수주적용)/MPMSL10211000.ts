/*
 * Builds the head page of a shipment made from sales orders, with MPMSL10211100 next.
 */
import { referenceHeadPage } from '../../../families/reference-head/reference-head';
import { shipmentReference } from '../shipment';

export const MPMSL10211000 = referenceHeadPage({
  ...shipmentReference.head,
  title: '영업관리 ▶ 출고입력(수주적용)',
  next: { label: '수주적용', page: 'MPMSL10211100' },
});
