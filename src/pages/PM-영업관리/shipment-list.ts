import type { GridColumn } from '../../families/data-grid/grid-column';
import { tradeSearch } from '../../families/document-list/trade-search';
import { dateFormatter } from '../../services/grid-helper';
import { type ShipmentHeadRow, shipment, slipStates } from './shipment';

/** Edit list and inquiry search alike. */
export const shipmentSearch = {
  ...tradeSearch({
    from: 'frSalesDate',
    to: 'toSalesDate',
    date: '출고일자',
    state: { name: 'salesSlipSt', field: 'SALES_SLIP_ST', label: '전표처리', states: slipStates },
  }),
  caption: '출고정보',
  path: shipment.paths.select,
  alerts: { refusal: 'messageBox', done: 'systemAlert' },
} as const;

export const shipmentListColumns: readonly GridColumn<ShipmentHeadRow>[] = [
  { field: 'SALES_NO', header: '출고번호', width: 105, align: 'center' },
  { field: 'SALES_DT', header: '출고일자', width: 75, align: 'center', format: dateFormatter },
  { field: 'CUST_NM', header: '거래처' },
  { field: 'PIC_NM', header: '담당자', width: 70 },
  { field: 'SALES_SLIP_ST_NM', header: '전표처리', width: 75, align: 'center' },
  { field: 'ETC1', header: '비고1' },
  { field: 'BIZ_NM', header: '사업장', width: 70 },
];
