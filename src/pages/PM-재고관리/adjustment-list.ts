/*
 * Declares the list of stock adjustments: its date range, the choice of direction, the columns,
 * and the stock direction of a row.
 */
import { stockDocumentList } from '../../families/document-list/stock-document-list';
import { type AdjustmentRow, adjustment, directionOf, directions } from './adjustment';

/**
 * Keys that look like integers are listed in ascending order, so `Object.entries` gives '1' before
 * '2'. Reversing it offers the (+) choice first.
 */
export const adjustmentList = stockDocumentList(adjustment, {
  caption: '재고조정정보',
  date: { field: 'IA_DT', from: 'frIaDate', to: 'toIaDate' },
  state: { name: 'iaSec', field: 'IA_SEC', label: '조정구분', states: Object.entries(directions).reverse() },
  columns: [
    { field: 'STORAGE_NM', header: '창고' },
    { field: 'LCT_NM', header: '장소' },
    { field: 'IA_KIND_NM', header: '조정유형', align: 'center' },
    { field: 'PIC_NM', header: '담당자' },
    { field: 'ETC1', header: '비고1' },
    { field: 'IA_SEC_NM', header: '조정구분', align: 'center' },
    { field: 'BIZ_NM', header: '사업장' },
  ],
  table: 'PM_ADJUST',
  direction: (row: AdjustmentRow) => directionOf(row),
});
