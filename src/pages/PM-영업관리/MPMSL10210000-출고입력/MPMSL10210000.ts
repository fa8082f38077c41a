import { documentPage } from '../../../families/document/document-page';
import { newShipment, shipmentPage, shipmentReplies } from '../shipment';

export const MPMSL10210000 = documentPage({
  ...shipmentPage({ replies: shipmentReplies('reset', 'reset') }),
  title: '영업관리 ▶ 출고입력',
  open: newShipment,
});
