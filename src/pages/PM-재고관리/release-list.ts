import type { GridColumn } from '../../families/data-grid/grid-column';
import { stockSearch } from '../../families/document-list/stock-search';
import { dateFormatter } from '../../services/grid-helper';
import { type ReleaseRow, release, releaseKinds } from './release';

/** Edit list and inquiry search alike. `id`: where a warning frames the business unit. */
export const releaseSearch = (id?: string) => ({
  ...stockSearch({
    from: 'frPdRelDate',
    to: 'toPdRelDate',
    date: '출고일자',
    state: { name: 'mfSec', field: 'MF_SEC', label: '출고분류', states: releaseKinds },
    places: { id },
  }),
  caption: '생산자재출고정보',
  path: release.kind.paths.select,
});

export const releaseListColumns: readonly GridColumn<ReleaseRow>[] = [
  { field: 'MF_NO', header: '출고번호', width: 105, align: 'center' },
  { field: 'MF_DT', header: '출고일자', width: 75, align: 'center', format: dateFormatter },
  { field: 'STORAGE_NM', header: '창고' },
  { field: 'LCT_NM', header: '장소' },
  { field: 'PIC_NM', header: '담당자', width: 70 },
  { field: 'ETC1', header: '비고1' },
  { field: 'MF_SEC_NM', header: '출고분류', width: 75, align: 'center' },
  { field: 'BIZ_NM', header: '사업장', width: 70 },
];
