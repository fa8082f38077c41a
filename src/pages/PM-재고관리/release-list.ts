/*
 * Declares the list in which releases of production material and their returns are searched by
 * date and kind, built on the shared release document.
 */
import { stockDocumentList } from '../../families/document-list/stock-document-list';
import { type ReleaseRow, directionOf, release, releaseKinds } from './release';

export const releaseList = stockDocumentList(release, {
  caption: '생산자재출고정보',
  date: { field: 'MF_DT', from: 'frPdRelDate', to: 'toPdRelDate' },
  state: { name: 'mfSec', field: 'MF_SEC', label: '출고분류', states: releaseKinds },
  columns: [
    { field: 'STORAGE_NM', header: '창고' },
    { field: 'LCT_NM', header: '장소' },
    { field: 'PIC_NM', header: '담당자', width: 70 },
    { field: 'ETC1', header: '비고1' },
    { field: 'MF_SEC_NM', header: '출고분류', width: 75, align: 'center' },
    { field: 'BIZ_NM', header: '사업장', width: 70 },
  ],
  table: 'PD_REL',
  // Both kinds can be listed together, so each row decides: MF_SEC '2' counts as IN, otherwise
  // OUT.
  direction: (row: ReleaseRow) => directionOf(row),
});
