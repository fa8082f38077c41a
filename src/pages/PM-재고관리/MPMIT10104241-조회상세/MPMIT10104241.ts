/*
 * Shows one release for inquiry, opened from its list row, with the head and columns that the
 * release modules declare.
 */
import { inquiryDetailPage } from '../../../families/document-inquiry/document-inquiry';
import { release, releaseFromRow, releaseHead } from '../release';
import { releaseColumns } from '../release-lines';

export const MPMIT10104241 = inquiryDetailPage({
  title: '재고관리 ▶ 생산자재출고조회 ▶ 생산자재출고조회상세',
  labels: ({ MF_SEC_NM }) => [MF_SEC_NM],
  kind: release.kind,
  open: releaseFromRow,
  head: releaseHead.head,
  columns: releaseColumns(),
});
