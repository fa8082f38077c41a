/*
 * Derives the purchase order list from the order's own declaration, adding the date range, two
 * state filters and the deletion steps.
 */
import { check, confirm, exclude } from '../../engine/delete-flow';
import { tradeList } from '../../families/document-list/trade-list';
import { purchaseOrder } from './purchase-order';

export const purchaseOrderList = tradeList(purchaseOrder, {
  from: 'frPoDate',
  to: 'toPoDate',
  states: ['poCfSt', 'poClsSt'],
  alerts: { refusal: 'systemAlert', done: 'messageBox' },
  // Exclusion comes before the question here.
  deletion: () => [check, exclude('untick'), confirm],
});
