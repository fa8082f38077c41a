import { referenceHeadPage } from '../../../families/reference-head/reference-head';
import { shipmentReferenceHead } from '../shipment-reference';

export const MPMSL10212000 = referenceHeadPage({
  ...shipmentReferenceHead,
  title: '영업관리 ▶ 출고입력(검사적용)',
  next: { label: '검사적용', page: 'MPMSL10212100' },
});
