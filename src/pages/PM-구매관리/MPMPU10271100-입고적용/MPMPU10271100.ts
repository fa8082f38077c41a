/*
 * Builds the page that applies received lines to a purchase return, following MPMPU10271000.
 */
import { referenceApplyPage } from '../../../families/reference-apply/reference-apply';
import { receivedLines } from '../purchase-return';

export const MPMPU10271100 = referenceApplyPage({ ...receivedLines.lines, title: '구매관리 ▶ 입고반품입력(입고적용) ▶ 입고적용' });
