import { check, confirm, exclude } from '../../engine/delete-flow';
import { tradeOrderList } from '../../families/document-list/trade-order-list';
import { purchaseOrder } from './purchase-order';

export const purchaseOrderList = tradeOrderList(purchaseOrder, {
  from: 'frPoDate',
  to: 'toPoDate',
  deletion: [check, exclude('untick'), confirm],
});
