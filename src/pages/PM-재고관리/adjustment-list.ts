import type { GridColumn } from '../../families/data-grid/grid-column';
import { stockSearch } from '../../families/document-list/stock-search';
import { dateFormatter } from '../../services/grid-helper';
import { type AdjustmentRow, adjustment, directions } from './adjustment';

/** Edit list and inquiry search alike. `id`: where a warning frames the business unit. */
export const adjustmentSearch = (id?: string) => ({
  ...stockSearch({
    from: 'frIaDate',
    to: 'toIaDate',
    date: '조정일자',
    state: { name: 'iaSec', field: 'IA_SEC', label: '조정구분', states: Object.entries(directions).reverse() },
    places: { id },
  }),
  caption: '재고조정정보',
  path: adjustment.kind.paths.select,
});

export const adjustmentListColumns: readonly GridColumn<AdjustmentRow>[] = [
  { field: 'IA_NO', header: '조정번호', width: 105, align: 'center' },
  { field: 'IA_DT', header: '조정일자', width: 75, align: 'center', format: dateFormatter },
  { field: 'STORAGE_NM', header: '창고' },
  { field: 'LCT_NM', header: '장소' },
  { field: 'IA_KIND_NM', header: '조정유형', align: 'center' },
  { field: 'PIC_NM', header: '담당자' },
  { field: 'ETC1', header: '비고1' },
  { field: 'IA_SEC_NM', header: '조정구분', align: 'center' },
  { field: 'BIZ_NM', header: '사업장' },
];
