/*
 * Supplies the lists of work results with their search settings and their columns. The search is
 * built by workSearch over a period, a handling kind and the places, and reads from the select
 * path of the workResult kind. ofProcess is passed on unchanged: when true, factory and process
 * are required, otherwise they only narrow the search. The rows that come back are shown by the
 * columns below.
 */
import type { GridColumn } from '../../families/data-grid/grid-column';
import { stateCriterion } from '../../families/document-list/criteria';
import { dateFormatter } from '../../services/grid-helper';
import { handlingKinds } from './result-head';
import { type WorkResultRow, workResult } from './work-result';
import { workSearch } from './work-search';

/** Edit list and inquiry search alike, but that what is edited belongs to one process. */
export const workResultSearch = ({ ofProcess }: { ofProcess: boolean }) =>
  ({
    criteria: workSearch({
      from: 'frPsDate',
      to: 'toPsDate',
      date: '실적일자',
      state: stateCriterion('psSec', '실적처리', 'PS_SEC', handlingKinds),
      ofProcess,
    }),
    caption: '실적정보',
    path: workResult.paths.select,
    alerts: { refusal: 'messageBox', done: 'messageBox' },
  }) as const;

/**
 * PS_SEC_NM shows the handling in words; workResultChanges fills it from handlingKinds after an
 * edit.
 */
export const workResultListColumns: readonly GridColumn<WorkResultRow>[] = [
  { field: 'PS_NO', header: '실적번호', width: 105, align: 'center' },
  { field: 'PS_DT', header: '실적일자', width: 75, align: 'center', format: dateFormatter },
  { field: 'FACTORY_NM', header: '공장' },
  { field: 'PRC_NM', header: '공정' },
  { field: 'WKS_NM', header: '작업장' },
  { field: 'PD_NO', header: '지시번호', width: 105, align: 'center' },
  { field: 'REL_NO', header: 'REL번호', width: 105, align: 'center' },
  { field: 'PS_SEC_NM', header: '실적처리', width: 65, align: 'center' },
  { field: 'TO_STORAGE_NM', header: '입고창고' },
  { field: 'TO_LCT_NM', header: '입고장소' },
  { field: 'TO_FACTORY_NM', header: '이동공장' },
  { field: 'TO_PRC_NM', header: '이동공정' },
  { field: 'TO_WKS_NM', header: '이동작업장' },
  { field: 'PIC_NM', header: '담당자', width: 70 },
  { field: 'ETC1', header: '비고1' },
  { field: 'BIZ_NM', header: '사업장', width: 70 },
];
