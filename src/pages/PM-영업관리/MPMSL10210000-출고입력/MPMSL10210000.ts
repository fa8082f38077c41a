import { documentPage } from '../../../families/document/document-page';
import { salesDefaults, userStorage } from '../../../families/document/user-defaults';
import { shipment, shipmentPage, shipmentReplies } from '../shipment';

export const MPMSL10210000 = documentPage({
  ...shipmentPage({ replies: shipmentReplies('reset', 'reset') }),
  title: '영업관리 ▶ 출고입력',
  open: (_row: void, common) => ({
    ...shipment.emptyHead,
    ...salesDefaults(),
    salesDate: common.getToday(),
    storageInfo: userStorage('OUT'),
  }),
});
