import { listPage } from '../../../families/document-list/document-list';
import { positionColumn } from '../../../families/document/line-columns';
import { salesOrderListColumns, salesOrderSearch } from '../sales-order-list';

export const MPMSL10162000 = listPage({
  ...salesOrderSearch,
  title: '영업관리 ▶ 수주조회',
  columns: [positionColumn, ...salesOrderListColumns],
  pageSize: 20,
  detail: 'MPMSL10162100',
});
