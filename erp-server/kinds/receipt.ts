/*
 * Describes the receipt of purchased goods, largely put together from shared parts: `goodsTrade`
 * gives head, states and codes, and `fromOrders` what is needed to take lines from purchase orders
 * and inspections. What was sent back is read from the return lines, and what is left of the order
 * from PO_USE.
 */
import type { DocumentKind } from '../documents.ts';
import { fromOrders } from './from-orders.ts';
import { returned } from './goods-return.ts';
import { purchaseOrderUse } from './purchase-order.ts';
import { serialsOf } from '../serials.ts';
import { goodsTrade } from './trade.ts';

/**
 * This fits only where the receipt line is called `d`. The condition `takenOver`, the flag RTN_YN
 * and the quantity check share it, so they agree on whether something went back.
 */
const returnedQuantity = returned('PUR', 'd');
/**
 * An order can be received while it is confirmed and neither on hold nor closed. `carried` renames
 * PO_REQ_LINE_NO to REQ_ITM_LINE_NO, the receipt line's name for it.
 */
const orders = fromOrders({
  goods: 'PUR',
  order: 'PO',
  inspection: 'Q2',
  isOpen: "PO_CF_ST = '1' AND PO_CLS_ST = '1'",
  carried: 'l.PO_REQ_NO, PO_REQ_LINE_NO REQ_ITM_LINE_NO',
  paths: {
    orders: 'pur/pur-po-ref-select',
    orderQuantities: 'pur/pur-po-ref-qty-check',
    inspections: 'pur/pur-qc-ref-select',
    inspectionQuantities: 'pur/pur-qc-ref-qty-check',
  },
  orderQuantities: purchaseOrderUse.ofLine('PO_QTY', 'APL_PUR_QTY', 'R2_QTY', 'R5_QTY'),
});

/**
 * `further` replaces the one that comes with `orders`, so that one has to be spread into it again.
 * `inOut` is '-1' as goods come in; the return to the supplier has '1'. In the quantity check,
 * PO_QTY_RED is null for a line without an order, since the subquery finds no row.
 */
export const receipt: DocumentKind = {
  ...goodsTrade('PUR_SLIP_ST'),
  ...orders,
  table: 'PM_PUR',
  no: 'PUR_NO',
  dt: 'PUR_DT',
  prefix: 'PR',
  line: [
    ...['ITM_CD', 'VAT_INCLUDE_ST', 'STORAGE_CD', 'LCT_CD', 'LOT_NO', 'PJT_CD', 'DUE_DT', 'ETC2', 'BARCODE_NO'],
    ...['PO_NO', 'PO_ITM_LINE_NO', 'PO_REQ_NO', 'REQ_ITM_LINE_NO', 'Q2_NO', 'Q2_LINE_NO', 'FP_NO', 'DP_NO', 'WEB_ORDER_SHOP_NO'],
  ],
  amounts: 'PUR_',
  inOut: '-1',
  moves: { STORAGE_CD: 'PUR_QTY' },
  takenOver: `${returnedQuantity} > 0`,
  lineExtras: { RTN_YN: `CASE WHEN ${returnedQuantity} > 0 THEN '1' ELSE '0' END`, SERIAL_QTY: serialsOf('PUR_NO') },

  paths: {
    save: 'pur/pur-save',
    sourceSave: 'pur/pur-ref-save',
    select: 'pur/pur-select',
    deleteCheck: 'pur/pur-delete-check',
    delete: 'pur/pur-delete',
  },

  further: {
    ...orders.further,
    // The receipt's own number comes only with a line of which something was sent back.
    'pur/pur-qty-check': (db, request) =>
      db.rows(
        `SELECT PUR_QTY, ${returnedQuantity} RTN_QTY, CASE WHEN ${returnedQuantity} > 0 THEN PUR_NO ELSE '' END PUR_NO, PO_NO, Q2_NO, FP_NO,
           0 FP_QTY_RED,
           (SELECT LEFT_QTY FROM PO_USE u WHERE u.CORP_CODE = d.CORP_CODE AND u.PO_NO = d.PO_NO AND u.ITM_LINE_NO = d.PO_ITM_LINE_NO) PO_QTY_RED,
           (SELECT REF_QTY_CAL FROM PUR_QC_USE q WHERE q.CORP_CODE = d.CORP_CODE AND q.Q2_NO = d.Q2_NO AND q.Q2_LINE_NO = d.Q2_LINE_NO) Q2_QTY_RED
         FROM PM_PUR_LINE d WHERE CORP_CODE = :CORP_CODE AND PUR_NO = :PUR_NO AND ITM_LINE_NO = :ITM_LINE_NO`,
        request,
      ),
  },
};
