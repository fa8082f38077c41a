/*
 * Lists work results for correction and deletes the ticked ones. Deletion takes its steps in the
 * order given: question, check, exclusion, and last the stock check. For that one, a result counts
 * as IN only if its PS_SEC is 2, into a warehouse; for the other kinds the callback gives
 * undefined.
 */
import { check, confirm, exclude } from '../../../engine/delete-flow';
import { listPage } from '../../../families/document-list/document-list';
import { deleteDocuments, withoutShortDocuments } from '../../../families/document-list/list-actions';
import { rowColumns } from '../../../families/document/line-columns';
import { type WorkResultRow, workResult } from '../work-result';
import { workResultListColumns, workResultSearch } from '../work-result-list';

export const MPTSM10202000 = listPage({
  ...workResultSearch({ ofProcess: true }),
  title: '생산관리 ▶ 작업실적수정',
  columns: [...rowColumns, ...workResultListColumns],
  detail: 'MPTSM10202100',
  actions: [
    deleteDocuments<WorkResultRow>({
      label: '실적삭제',
      key: 'PS_NO',
      paths: workResult.paths,
      // Only what went into a warehouse is missing there afterwards.
      steps: (list) => [
        confirm,
        check,
        exclude('keepTicks'),
        withoutShortDocuments(list, 'PD_MFG', ({ PS_SEC }) => (PS_SEC === '2' ? 'IN' : undefined)),
      ],
    }),
  ],
});
