import { documentPage } from '../../../families/document/document-page';
import { newShipment, shipmentPage } from '../shipment';

export const MPMSL10210000 = documentPage({
  ...shipmentPage(),
  title: '영업관리 ▶ 출고입력',
  open: newShipment,
});
