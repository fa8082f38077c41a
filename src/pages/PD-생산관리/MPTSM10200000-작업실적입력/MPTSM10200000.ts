/*
 * Declares the page where a new work result is entered; it opens with an empty head, given the
 * user's business place and factory and today's date.
 */
import { documentPage } from '../../../families/document/document-page';
import { userBiz, userFactory } from '../../../families/document/user-defaults';
import { bookResult } from '../book-result';
import { workResult, workResultPage } from '../work-result';

export const MPTSM10200000 = documentPage({
  ...workResultPage,
  title: '생산관리 ▶ 작업실적입력',
  open: (_row: void, common) => ({ ...workResult.emptyHead, bizInfo: userBiz(), factoryInfo: userFactory(), psDate: common.getToday() }),
  actions: [bookResult],
});
