/*
 * Lists work results for inquiry, twenty to a page and without actions of its own; details open on
 * a separate page.
 */
import { listPage } from '../../../families/document-list/document-list';
import { positionColumn } from '../../../families/document/line-columns';
import { workResultListColumns, workResultSearch } from '../work-result-list';

export const MPTSM10203000 = listPage({
  ...workResultSearch({ ofProcess: false }),
  title: '생산관리 ▶ 작업실적조회',
  columns: [positionColumn, ...workResultListColumns],
  pageSize: 20,
  detail: 'MPTSM10203100',
});
