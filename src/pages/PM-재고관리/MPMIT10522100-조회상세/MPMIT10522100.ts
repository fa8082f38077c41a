/*
 * Shows a saved adjustment for inquiry, with the columns of the edit page except `PJT_NM`.
 */
import { inquiryDetailPage } from '../../../families/document-inquiry/document-inquiry';
import { savedAdjustment } from '../adjustment';

export const MPMIT10522100 = inquiryDetailPage({
  ...savedAdjustment,
  title: '재고관리 ▶ 재고조정조회 ▶ 재고조정조회상세',
  columns: savedAdjustment.columns.filter(({ field }) => field !== 'PJT_NM'),
});
