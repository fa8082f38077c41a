import { inquiryDetailPage } from '../../../families/document-inquiry/document-inquiry';
import { shipment, shipmentColumns, shipmentFromRow, shipmentHeadRows } from '../shipment';

export const MPMSL10214100 = inquiryDetailPage({
  title: '영업관리 ▶ 출고조회 ▶ 출고조회상세',
  kind: shipment,
  open: shipmentFromRow,
  head: shipmentHeadRows,
  columns: shipmentColumns(),
});
