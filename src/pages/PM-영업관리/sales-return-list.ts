/*
 * Derives the sales return list from salesReturn, adding its date range, state filter and table.
 */
import { stockTradeList } from '../../families/document-list/stock-trade-list';
import { salesReturn } from './sales-return';

export const salesReturnList = stockTradeList(salesReturn, {
  from: 'frSalesRtnDate',
  to: 'toSalesRtnDate',
  state: 'salesRtnSlipSt',
  table: 'PM_SALES_RTN',
  done: 'messageBox',
});
