import { inquiryDetailPage } from '../../../families/document-inquiry/document-inquiry';
import { workResult, workResultColumns, workResultFromRow, workResultHeadRows } from '../work-result';

export const MPTSM10203100 = inquiryDetailPage({
  kind: workResult,
  title: '생산관리 ▶ 작업실적조회 ▶ 작업실적조회상세',
  open: workResultFromRow,
  head: workResultHeadRows,
  columns: workResultColumns,
});
