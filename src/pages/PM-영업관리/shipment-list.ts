/*
 * Derives the shipment list from shipment, adding its date range, state filter and table.
 */
import { stockTradeList } from '../../families/document-list/stock-trade-list';
import { shipment } from './shipment';

export const shipmentList = stockTradeList(shipment, {
  from: 'frSalesDate',
  to: 'toSalesDate',
  state: 'salesSlipSt',
  table: 'PM_SALES',
  done: 'systemAlert',
});
