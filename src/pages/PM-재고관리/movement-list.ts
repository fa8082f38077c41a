import type { GridColumn } from '../../families/data-grid/grid-column';
import { stockSearch } from '../../families/document-list/stock-search';
import { dateFormatter } from '../../services/grid-helper';
import { type MovementRow, movement } from './movement';

/** Movements are searched by where the goods come from. */
export const movementSearch = (unit: { biz: string; id?: string }, project?: { setting: 'PJT_YN' }) => ({
  ...stockSearch({
    from: 'frImDate',
    to: 'toImDate',
    date: '이동일자',
    places: { ...unit, storage: '출고창고', location: '출고장소' },
    project: { label: '출고프로젝트', ...project },
  }),
  caption: '재고이동정보',
  path: movement.kind.paths.select,
});

export const movementListColumns: readonly GridColumn<MovementRow>[] = [
  { field: 'IM_NO', header: '이동번호', width: 105, align: 'center' },
  { field: 'IM_DT', header: '이동일자', width: 75, align: 'center', format: dateFormatter },
  { field: 'BIZ_NM', header: '출고사업장' },
  { field: 'STORAGE_NM', header: '출고창고' },
  { field: 'LCT_NM', header: '출고장소' },
  { field: 'PJT_NM', header: '출고프로젝트' },
  { field: 'TO_BIZ_NM', header: '입고사업장' },
  { field: 'TO_STORAGE_NM', header: '입고창고' },
  { field: 'TO_LCT_NM', header: '입고장소' },
  { field: 'TO_PJT_NM', header: '입고프로젝트' },
  { field: 'PIC_NM', header: '담당자' },
  { field: 'ETC1', header: '비고1' },
];
