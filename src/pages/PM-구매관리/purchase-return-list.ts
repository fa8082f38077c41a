/*
 * Derives the purchase return list from purchaseReturn, adding its date range, state filter and
 * table.
 */
import { stockTradeList } from '../../families/document-list/stock-trade-list';
import { purchaseReturn } from './purchase-return';

export const purchaseReturnList = stockTradeList(purchaseReturn, {
  from: 'frPurRtnDate',
  to: 'toPurRtnDate',
  state: 'purRtnSlipSt',
  table: 'PM_PUR_RTN',
  done: 'messageBox',
});
