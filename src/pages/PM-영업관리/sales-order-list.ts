import type { GridColumn } from '../../families/data-grid/grid-column';
import { tradeSearch } from '../../families/document-list/trade-search';
import { dateFormatter } from '../../services/grid-helper';
import { type SalesOrderHead, salesOrder } from './sales-order';

/** Edit list and inquiry search alike. */
export const salesOrderSearch = {
  ...tradeSearch({
    from: 'frSoDate',
    to: 'toSoDate',
    date: '수주일자',
    state: { name: 'soClsSt', field: 'SO_CLS_ST', label: '수주마감', states: { 0: '미마감', 1: '마감' } },
  }),
  caption: '수주정보',
  path: salesOrder.paths.select,
  alerts: { refusal: 'systemAlert', done: 'messageBox' },
} as const;

export const salesOrderListColumns: readonly GridColumn<SalesOrderHead>[] = [
  { field: 'SO_NO', header: '수주번호', width: 105, align: 'center' },
  { field: 'SO_DT', header: '수주일자', width: 75, align: 'center', format: dateFormatter },
  { field: 'CUST_NM', header: '거래처' },
  { field: 'PIC_NM', header: '담당자', width: 70 },
  { field: 'SO_CLS_ST_NM', header: '수주마감', width: 75, align: 'center' },
  { field: 'MEMO', header: '비고1' },
  { field: 'BIZ_NM', header: '사업장', width: 70 },
];
