import { listPage } from '../../../families/document-list/document-list';
import { positionColumn } from '../../../families/document/line-columns';
import { shipmentListColumns, shipmentSearch } from '../shipment-list';

export const MPMSL10214000 = listPage({
  ...shipmentSearch,
  title: '영업관리 ▶ 출고조회',
  columns: [positionColumn, ...shipmentListColumns],
  pageSize: 20,
  detail: 'MPMSL10214100',
});
