import { documentPage } from '../../../families/document/document-page';
import { workResult, workResultChanges, workResultFromRow, workResultPage } from '../work-result';

const { replies } = workResult;

export const MPTSM10202100 = documentPage({
  ...workResultPage,
  kind: { ...workResult, replies: { ...replies, barcode: replies.head } },
  title: '생산관리 ▶ 작업실적수정 ▶ 작업실적수정상세',
  open: workResultFromRow,
  handBack: workResultChanges,
});
