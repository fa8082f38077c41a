import { inquiryDetailPage } from '../../../families/document-inquiry/document-inquiry';
import { salesOrder, salesOrderFromRow, salesOrderHeadRows, salesOrderColumns } from '../sales-order';

export const MPMSL10162100 = inquiryDetailPage({
  kind: salesOrder,
  title: '영업관리 ▶ 수주조회 ▶ 수주조회상세',
  open: salesOrderFromRow,
  head: salesOrderHeadRows(),
  columns: salesOrderColumns(),
});
