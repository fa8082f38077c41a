/*
 * Describes the shipment of sold goods, the counterpart of the receipt and put together in the
 * same way from `goodsTrade` and `fromOrders`. Returns are read from the return lines, and what is
 * left of orders, estimates and inspections is looked up when a line's quantities are checked.
 */
import type { DocumentKind } from '../documents.ts';
import { fromOrders } from './from-orders.ts';
import { returned } from './goods-return.ts';
import { salesOrderUse } from './sales-order.ts';
import { serialsOf } from '../serials.ts';
import { goodsTrade } from './trade.ts';

/**
 * The shipment line must be called `d` wherever this is used. If 10 were shipped and 4 came back
 * it gives 4, so RTN_YN is '1' and `takenOver` holds.
 */
const returnedQuantity = returned('SALES', 'd');
/**
 * A sales order has no confirmation, so being not closed is enough for it to be shipped.
 */
const orders = fromOrders({
  goods: 'SALES',
  order: 'SO',
  inspection: 'Q1',
  isOpen: "SO_CLS_ST = '0'",
  carried: 'l.EST_NO, EST_ITM_LINE_NO',
  paths: {
    orders: 'sales/sales-so-ref-select',
    orderQuantities: 'sales/sales-so-ref-qty-check',
    inspections: 'sales/sales-qc-ref-select',
    inspectionQuantities: 'sales/sales-qc-ref-qty-check',
  },
  orderQuantities: salesOrderUse.ofLine('SO_QTY', 'APL_SALES_QTY', 'R1_QTY', 'R4_QTY'),
});

/**
 * The handlers of `orders` are spread again inside `further`, which would otherwise replace them.
 * In the quantity check, REF_EST_QTY_RED takes off all shipments that name the same estimate line,
 * this one included: an estimate of 100 with shipments of 30 and 20 leaves 50. A line that names
 * no estimate, order or inspection gets null for that remainder.
 */
export const shipment: DocumentKind = {
  ...goodsTrade('SALES_SLIP_ST'),
  ...orders,
  table: 'PM_SALES',
  no: 'SALES_NO',
  dt: 'SALES_DT',
  prefix: 'SH',
  line: [
    ...['ITM_CD', 'VAT_INCLUDE_ST', 'STORAGE_CD', 'LCT_CD', 'LOT_NO', 'PJT_CD', 'DUE_DT', 'ETC2', 'BARCODE_NO'],
    ...['SO_NO', 'SO_ITM_LINE_NO', 'EST_NO', 'EST_ITM_LINE_NO', 'Q1_NO', 'Q1_LINE_NO', 'FO_NO', 'WEB_ORDER_SHOP_NO'],
  ],
  amounts: 'SALES_',
  inOut: '1',
  moves: { STORAGE_CD: 'SALES_QTY' },
  takenOver: `${returnedQuantity} > 0`,
  lineExtras: { RTN_YN: `CASE WHEN ${returnedQuantity} > 0 THEN '1' ELSE '0' END`, SERIAL_QTY: serialsOf('SALES_NO') },

  paths: {
    save: 'sales/sales-save',
    sourceSave: 'sales/sales-ref-save',
    select: 'sales/sales-select',
    deleteCheck: 'sales/sales-delete-check',
    delete: 'sales/sales-delete',
  },

  further: {
    ...orders.further,
    'sales/sales-qty-check': (db, request) =>
      db.rows(
        `SELECT SALES_QTY, ${returnedQuantity} RTN_QTY, EST_NO, SO_NO, Q1_NO, FO_NO, 0 REF_FO_QTY_RED,
           (SELECT EST_QTY - (SELECT total(SALES_QTY) FROM PM_SALES_LINE s WHERE s.CORP_CODE = e.CORP_CODE AND s.EST_NO = e.EST_NO
              AND s.EST_ITM_LINE_NO = e.EST_ITM_LINE_NO)
            FROM ESTIMATE e WHERE e.CORP_CODE = d.CORP_CODE AND e.EST_NO = d.EST_NO AND e.EST_ITM_LINE_NO = d.EST_ITM_LINE_NO) REF_EST_QTY_RED,
           (SELECT LEFT_QTY FROM SO_USE u WHERE u.CORP_CODE = d.CORP_CODE AND u.SO_NO = d.SO_NO AND u.ITM_LINE_NO = d.SO_ITM_LINE_NO) REF_SO_QTY_RED,
           (SELECT REF_QTY_CAL FROM SALES_QC_USE q WHERE q.CORP_CODE = d.CORP_CODE AND q.Q1_NO = d.Q1_NO AND q.Q1_LINE_NO = d.Q1_LINE_NO) REF_Q1_QTY_RED
         FROM PM_SALES_LINE d WHERE CORP_CODE = :CORP_CODE AND SALES_NO = :SALES_NO AND ITM_LINE_NO = :ITM_LINE_NO`,
        request,
      ),
  },
};
