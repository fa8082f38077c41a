/*
 * Declares the page that corrects one saved result, opened from its row. It adapts workResult: the
 * empty head has no handling kind, and barcode replies are read like head replies.
 */
import { documentPage } from '../../../families/document/document-page';
import { workResult, workResultChanges, workResultFromRow, workResultPage } from '../work-result';

const { replies, emptyHead } = workResult;

export const MPTSM10202100 = documentPage({
  ...workResultPage,
  // One that was deleted goes nowhere.
  kind: { ...workResult, emptyHead: { ...emptyHead, psSec: '' }, replies: { ...replies, barcode: replies.head } },
  title: '생산관리 ▶ 작업실적수정 ▶ 작업실적수정상세',
  open: workResultFromRow,
  handBack: workResultChanges,
});
