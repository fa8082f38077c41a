/*
 * Derives the receipt list from receipt, adding its date range, state filter and table.
 */
import { stockTradeList } from '../../families/document-list/stock-trade-list';
import { receipt } from './receipt';

export const receiptList = stockTradeList(receipt, {
  from: 'frPurDate',
  to: 'toPurDate',
  state: 'purSlipSt',
  table: 'PM_PUR',
  done: 'messageBox',
});
