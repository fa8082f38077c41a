/*
 * Builds the page that applies shipped lines to a sales return.
 */
import { referenceApplyPage } from '../../../families/reference-apply/reference-apply';
import { shippedLines } from '../sales-return';

export const MPMSL10371100 = referenceApplyPage({ ...shippedLines.lines, title: '영업관리 ▶ 출고반품입력(출고적용) ▶ 출고적용' });
