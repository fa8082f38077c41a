import { check, confirm, exclude } from '../../../engine/delete-flow';
import { listPage } from '../../../families/document-list/document-list';
import { deleteDocuments, withoutShortDocuments } from '../../../families/document-list/list-actions';
import { rowColumns } from '../../../families/document/line-columns';
import { type ShipmentHeadRow, shipment } from '../shipment';
import { shipmentListColumns, shipmentSearch } from '../shipment-list';
import { printShipments } from '../shipment-statement';
import { isReceiptPrintCustomer } from '../statement';

export const MPMSL10213000 = listPage({
  ...shipmentSearch,
  title: '영업관리 ▶ 출고수정',
  columns: [...rowColumns, ...shipmentListColumns],
  detail: 'MPMSL10213100',
  actions: [
    deleteDocuments<ShipmentHeadRow>({
      label: '출고삭제',
      key: 'SALES_NO',
      paths: shipment.paths,
      steps: (list) => [confirm, check, exclude('keepTicks'), withoutShortDocuments(list, 'PM_SALES', 'OUT')],
    }),
    { label: '프린트', shown: isReceiptPrintCustomer, run: (list) => printShipments(list.ticked(), list.criteria().bizInfo.nm, list) },
  ],
});
