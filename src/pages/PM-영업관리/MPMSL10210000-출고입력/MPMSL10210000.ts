import { documentPage } from '../../../families/document/document-page';
import { newShipment, shipmentPage } from '../shipment';
import { printShipment } from '../shipment-statement';
import { isReceiptPrintCustomer } from '../statement';

export const MPMSL10210000 = documentPage({
  ...shipmentPage(),
  title: '영업관리 ▶ 출고입력',
  open: newShipment,
  actions: [{ label: '프린트', shown: isReceiptPrintCustomer, run: (page, lines) => printShipment(page.head(), lines, page) }],
});
