/*
 * Describes the sales order as data: columns, one closing state, error codes and handlers. The
 * view SO_USE in its schema gathers, for each order line, what shipments, inspections and
 * SO_FOLLOW have taken. `salesOrderUse` reads it for the flags of heads and lines, for `takenOver`
 * and for the quantity check.
 */
import { changeState, type DocumentKind } from '../documents.ts';
import { orderUse } from './order-use.ts';

/**
 * Shipments use this too, for their check of an order's quantities. It must be set before
 * `salesOrder`, which calls it while being built.
 */
export const salesOrderUse = orderUse('SO_USE', 'SO_NO');

/**
 * USED_QTY and LEFT_QTY differ on purpose in what they count: LC_QTY, RS_REQ_QTY, PN_QTY, PE_QTY
 * and PS_QTY mark a line as used but leave its remainder alone. With 100 ordered, 30 shipped
 * without inspection, an R1_QTY of 20, an R4_QTY of 10 and an LC_QTY of 5, USED_QTY is 65 and
 * LEFT_QTY 40. Shipments with a Q1_NO are left out of APL_SALES_QTY, as R1_QTY has their goods
 * already. A line without a row in SO_FOLLOW needs the coalesce: one null would make the whole sum
 * null, and the line would look unused.
 */
export const salesOrder: DocumentKind = {
  table: 'PM_SO',
  no: 'SO_NO',
  dt: 'SO_DT',
  prefix: 'SO',
  head: ['BIZ_CD', 'CUST_CD', 'PIC_CD', 'DEPT_EMP_CD', 'UC_TYPE', 'VAT_TYPE', 'MEMO'],
  states: { SO_CLS_ST: { first: '0', locks: { 1: 'closed' } } },
  line: ['ITM_CD', 'VAT_INCLUDE_ST', 'QC_YN', 'PJT_CD', 'DUE_DT', 'ETC', 'BARCODE_NO', 'EST_NO', 'EST_ITM_LINE_NO'],
  amounts: 'SO_',
  takenOver: `${salesOrderUse.line('USED_QTY')} = '1'`,

  headExtras: {
    EST_NO: `(SELECT max(EST_NO) FROM PM_SO_LINE l WHERE l.CORP_CODE = d.CORP_CODE AND l.SO_NO = d.SO_NO)`,
    SO_SALES_YN: salesOrderUse.order('APL_SALES_QTY'),
    SO_R1_YN: salesOrderUse.order('R1_QTY'),
    SO_R4_YN: salesOrderUse.order('R4_QTY'),
    SO_RS_YN: salesOrderUse.order('RS_REQ_QTY'),
    H_PE_ST: `CASE ${salesOrderUse.order('PE_QTY')} WHEN '1' THEN '2' ELSE '1' END`,
  },
  lineExtras: {
    QTY_REF_YN: salesOrderUse.line('USED_QTY'),
    QC_REF_YN: salesOrderUse.line('R1_QTY'),
    DELETE_YN: `CASE ${salesOrderUse.line('USED_QTY')} WHEN '1' THEN '0' ELSE '1' END`,
  },

  paths: { save: 'sales/so-save', select: 'sales/so-select', deleteCheck: 'sales/so-delete-check', delete: 'sales/so-delete' },
  codes: {
    save: { noNumber: 'ERR_01', closed: 'ERR_02', gone: 'ERR_03', lineGone: 'ERR_04' },
    delete: { closed: 'ERR_01', gone: 'ERR_02' },
  },

  further: {
    'sales/so-st-update': (db, request) => changeState(db, salesOrder, request, 'SO_CLS_ST'),
    'sales/so-qty-check': salesOrderUse.ofLine(
      ...['EST_NO', 'REF_QTY_CAL', 'SO_QTY', 'APL_SALES_QTY', 'LC_QTY', 'RS_REQ_QTY', 'PN_QTY', 'PE_QTY', 'PS_QTY', 'R1_QTY', 'R4_QTY'],
    ),
  },

  /** What other documents have taken of each order line. Departments without pages in this client keep theirs in SO_FOLLOW. */
  schema: `
    CREATE TABLE SO_FOLLOW (
      CORP_CODE TEXT, SO_NO TEXT, ITM_LINE_NO NUMERIC, LC_QTY NUMERIC, RS_REQ_QTY NUMERIC, PN_QTY NUMERIC, PE_QTY NUMERIC, PS_QTY NUMERIC,
      R4_QTY NUMERIC, PRIMARY KEY (CORP_CODE, SO_NO, ITM_LINE_NO));
    CREATE TABLE ESTIMATE (CORP_CODE TEXT, EST_NO TEXT, EST_ITM_LINE_NO NUMERIC, EST_QTY NUMERIC);
    CREATE VIEW SO_USE AS
      SELECT *, APL_SALES_QTY + LC_QTY + RS_REQ_QTY + PN_QTY + PE_QTY + PS_QTY + R1_QTY + R4_QTY USED_QTY,
        SO_QTY - APL_SALES_QTY - R1_QTY - R4_QTY LEFT_QTY FROM (
        SELECT l.CORP_CODE, l.SO_NO, l.ITM_LINE_NO, l.EST_NO, coalesce(l.SO_QTY, 0) SO_QTY,
          (SELECT total(EST_QTY) FROM ESTIMATE e WHERE e.CORP_CODE = l.CORP_CODE AND e.EST_NO = l.EST_NO AND e.EST_ITM_LINE_NO = l.EST_ITM_LINE_NO)
            - coalesce(l.SO_QTY, 0) REF_QTY_CAL,
          (SELECT total(SALES_QTY) FROM PM_SALES_LINE s
            WHERE s.CORP_CODE = l.CORP_CODE AND s.SO_NO = l.SO_NO AND s.SO_ITM_LINE_NO = l.ITM_LINE_NO AND s.Q1_NO = '') APL_SALES_QTY,
          (SELECT total(Q1_QTY) FROM SALES_QC q WHERE q.CORP_CODE = l.CORP_CODE AND q.SO_NO = l.SO_NO AND q.SO_ITM_LINE_NO = l.ITM_LINE_NO) R1_QTY,
          coalesce(LC_QTY, 0) LC_QTY, coalesce(RS_REQ_QTY, 0) RS_REQ_QTY, coalesce(PN_QTY, 0) PN_QTY, coalesce(PE_QTY, 0) PE_QTY,
          coalesce(PS_QTY, 0) PS_QTY, coalesce(R4_QTY, 0) R4_QTY
        FROM PM_SO_LINE l LEFT JOIN SO_FOLLOW USING (CORP_CODE, SO_NO, ITM_LINE_NO));
  `,
};
