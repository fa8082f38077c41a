import { check, confirm, exclude } from '../../engine/delete-flow';
import { tradeOrderList } from '../../families/document-list/trade-order-list';
import { salesOrder } from './sales-order';

export const salesOrderList = tradeOrderList(salesOrder, {
  from: 'frSoDate',
  to: 'toSoDate',
  deletion: [check, confirm, exclude('keepTicks')],
});
