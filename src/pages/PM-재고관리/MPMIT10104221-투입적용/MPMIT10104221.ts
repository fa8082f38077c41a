/*
 * Lists plan lines from which a release is filled, with up to three quantities to enter. The
 * columns come from `countColumns`, and `words` decides which of them stay. Each one that stays
 * gets a check against its own remainder, while the posting names `QTY_SUM`.
 */
import { alwaysInView } from '../../../families/document/line-columns';
import { remainderAllows } from '../../../families/document/quantity-checks';
import { referenceApplyPage } from '../../../families/reference-apply/reference-apply';
import { countColumns } from '../../../families/stock/count-columns';
import { ApiPaths } from '../../../services/api-paths';
import type { ReleaseFields } from '../release';
import { type WantedLine, planNumber, releasePosting, wantedLines } from '../release-reference';

/** Each quantity has a rest of its own in the plan. */
const planAllows = (field: string, word: string) =>
  remainderAllows<WantedLine>({
    path: ApiPaths.PM_INV.PD_REL_PI_REF_QTY_CHECK,
    key: (line) => ({ PI_NO: line.PI_NO, ITM_LINE_NO: line.PI_LINE_NO }),
    left: [`${field}_RED`],
    message: `적용${word}잔량이 투입${word}보다 큽니다.`,
  });
/**
 * Serves as the filter too: a column whose field has no word here is dropped, the sum among them.
 * A field added here needs a `_RED` remainder in the reply of the check.
 */
const words: Readonly<Record<string, string>> = { CPT_QTY: '양품', CCS_QTY: '특채', DFT_QTY: '불량' };

export const MPMIT10104221 = referenceApplyPage({
  ...wantedLines({
    number: planNumber,
    date: { field: 'PI_DT', header: '투입일자' },
    remark: 'PI_ETC1',
    quantities: countColumns<ReleaseFields, WantedLine>({ sum: '수량합계', goals: {} }).flatMap(({ keypad, ...column }) => {
      const word = words[column.field];
      const look = column.field === 'CPT_QTY' ? alwaysInView : {};
      // For `CPT_QTY` the check reads `CPT_QTY_RED` and the message speaks of 양품. An empty array
      // makes `flatMap` drop the column.
      return word ? { ...column, ...look, keypad: { ...keypad!, accepts: planAllows(column.field, word) } } : [];
    }),
  }),
  title: '재고관리 ▶ 생산자재출고입력(투입적용) ▶ 투입적용',
  caption: '투입정보',
  path: ApiPaths.PM_INV.PD_REL_PI_REF_SELECT,
  posting: releasePosting('4', 'QTY_SUM'),
});
