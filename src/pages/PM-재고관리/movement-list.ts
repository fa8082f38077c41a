import { stockDocumentList } from '../../families/document-list/stock-document-list';
import { type MovementRow, movement } from './movement';

/** Movements are searched by where the goods come from. */
export const movementList = stockDocumentList<'frImDate' | 'toImDate', MovementRow>(movement, {
  caption: '재고이동정보',
  date: { field: 'IM_DT', from: 'frImDate', to: 'toImDate' },
  places: { biz: '출고사업장', storage: '출고창고', location: '출고장소', project: '출고프로젝트' },
  columns: [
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
  ],
  table: 'PM_MOVE',
  direction: 'OUT',
});
