import { documentPage } from '../../../families/document/document-page';
import { tradeDefaults } from '../../../families/document/user-defaults';
import { salesOrder, salesOrderHeadRows, salesOrderPage } from '../sales-order';

export const MPMSL10160000 = documentPage({
  ...salesOrderPage(),
  title: '영업관리 ▶ 수주입력',
  open: (_row: void, common) => ({ ...salesOrder.emptyHead, ...tradeDefaults('sales'), soDate: common.getToday() }),
  head: salesOrderHeadRows({ bizInfo: { locked: (head) => head.soNo !== '' } }),
});
