/*
 * Derives the sales order list from the order's own declaration, adding the date range, the
 * closing state and the deletion steps.
 */
import { check, confirm, exclude } from '../../engine/delete-flow';
import { tradeList } from '../../families/document-list/trade-list';
import { salesOrder } from './sales-order';

export const salesOrderList = tradeList(salesOrder, {
  from: 'frSoDate',
  to: 'toSoDate',
  states: ['soClsSt'],
  alerts: { refusal: 'systemAlert', done: 'messageBox' },
  // The question comes before exclusion here.
  deletion: () => [check, confirm, exclude('keepTicks')],
});
