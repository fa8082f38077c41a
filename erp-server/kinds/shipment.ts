import type { DocumentKind } from '../documents.ts';
import { withNames } from '../names.ts';
import { returned } from './goods-return.ts';
import { salesOrderUse } from './sales-order.ts';
import { goodsTrade } from './trade.ts';

const returnedQuantity = returned('SALES', 'd');

export const shipment: DocumentKind = {
  ...goodsTrade('SALES_SLIP_ST'),
  table: 'PM_SALES',
  no: 'SALES_NO',
  dt: 'SALES_DT',
  prefix: 'SH',
  line: [
    ...['ITM_CD', 'VAT_INCLUDE_ST', 'STORAGE_CD', 'LCT_CD', 'LOT_NO', 'PJT_CD', 'DUE_DT', 'ETC2', 'BARCODE_NO'],
    ...['SO_NO', 'SO_ITM_LINE_NO', 'EST_NO', 'EST_ITM_LINE_NO', 'Q1_NO', 'Q1_LINE_NO', 'FO_NO', 'WEB_ORDER_SHOP_NO'],
  ],
  amounts: 'SALES_',
  moves: { STORAGE_CD: '-SALES_QTY' },
  takenOver: `${returnedQuantity} > 0`,
  sourceLeft: `
    SELECT REF_QTY_CAL FROM SALES_QC_USE WHERE CORP_CODE = :CORP_CODE AND Q1_NO = :Q1_NO AND Q1_LINE_NO = :Q1_LINE_NO UNION ALL
    SELECT LEFT_QTY FROM SO_USE WHERE CORP_CODE = :CORP_CODE AND SO_NO = :SO_NO AND ITM_LINE_NO = :SO_ITM_LINE_NO AND :Q1_NO = ''`,
  lineExtras: { RTN_YN: `CASE WHEN ${returnedQuantity} > 0 THEN '1' ELSE '0' END`, SERIAL_QTY: '0' },

  paths: {
    save: 'sales/sales-save',
    sourceSave: 'sales/sales-ref-save',
    select: 'sales/sales-select',
    deleteCheck: 'sales/sales-delete-check',
    delete: 'sales/sales-delete',
  },

  further: {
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

    'sales/sales-so-ref-select': (db, request) => db.rows(openOrderLines, request),
    'sales/sales-so-ref-qty-check': salesOrderUse.ofLine,

    'sales/sales-qc-ref-select': (db, request) => db.rows(passedInspectionLines, request),
    'sales/sales-qc-ref-qty-check': (db, request) =>
      db.rows('SELECT * FROM SALES_QC_USE WHERE CORP_CODE = :CORP_CODE AND Q1_NO = :Q1_NO AND Q1_LINE_NO = :ITM_LINE_NO', request),
  },

  /** Inspections are made elsewhere; what they passed may leave the house. */
  schema: `
    CREATE INDEX PM_SALES_LINE_SO ON PM_SALES_LINE (CORP_CODE, SO_NO, SO_ITM_LINE_NO);
    CREATE TABLE SALES_QC (
      CORP_CODE TEXT, Q1_NO TEXT, Q1_LINE_NO NUMERIC, Q1_DT TEXT, SO_NO TEXT, SO_ITM_LINE_NO NUMERIC, STORAGE_CD TEXT, LCT_CD TEXT, LOT_NO TEXT,
      Q1_QTY NUMERIC, PRIMARY KEY (CORP_CODE, Q1_NO, Q1_LINE_NO));
    CREATE INDEX SALES_QC_SO ON SALES_QC (CORP_CODE, SO_NO, SO_ITM_LINE_NO);
    CREATE VIEW SALES_QC_USE AS
      SELECT *, Q1_QTY - (SELECT total(SALES_QTY) FROM PM_SALES_LINE s
        WHERE s.CORP_CODE = q.CORP_CODE AND s.Q1_NO = q.Q1_NO AND s.Q1_LINE_NO = q.Q1_LINE_NO) REF_QTY_CAL FROM SALES_QC q;
  `,
};

/** An order line as the next document wants it: with names that no longer tell where it comes from. */
const orderLine = `
  CORP_CODE, SO_NO, SO_DT, ITM_LINE_NO SO_ITM_LINE_NO, BIZ_CD, CUST_CD, PIC_CD, UC_TYPE, MEMO, ITM_CD, PJT_CD, VAT_INCLUDE_ST, SO_UC UC, SO_UC ORG_UC,
  DUE_DT, ETC ETC2, l.EST_NO, EST_ITM_LINE_NO`;
const orderLineColumns = ['PIC_CD', 'ITM_CD', 'PJT_CD'];
const ofCustomer = 'listed(:BIZ_CD, BIZ_CD) AND listed(:CUST_CD, CUST_CD) AND listed(:PIC_CD, PIC_CD)';

const openOrderLines = withNames(
  orderLineColumns,
  `SELECT ${orderLine}, ITM_LINE_NO LINE_NO, LEFT_QTY QTY, '' LOT_NO, '' Q1_NO, '' Q1_LINE_NO
   FROM PM_SO_LINE l JOIN PM_SO USING (CORP_CODE, SO_NO) JOIN SO_USE USING (CORP_CODE, SO_NO, ITM_LINE_NO)
   WHERE CORP_CODE = :CORP_CODE AND SO_CLS_ST = '0' AND LEFT_QTY > 0 AND within(:FR_DT, :TO_DT, SO_DT) AND ${ofCustomer}
   ORDER BY SO_NO, ITM_LINE_NO`,
);

const passedInspectionLines = withNames(
  orderLineColumns,
  `SELECT ${orderLine}, Q1_NO, Q1_DT, Q1_LINE_NO, Q1_LINE_NO LINE_NO, REF_QTY_CAL QTY, q.LOT_NO
   FROM SALES_QC_USE q JOIN PM_SO_LINE l USING (CORP_CODE, SO_NO) JOIN PM_SO USING (CORP_CODE, SO_NO)
   WHERE CORP_CODE = :CORP_CODE AND ITM_LINE_NO = SO_ITM_LINE_NO AND REF_QTY_CAL > 0 AND within(:FR_DT, :TO_DT, Q1_DT) AND ${ofCustomer}
     AND listed(:STORAGE_CD, q.STORAGE_CD) AND listed(:LCT_CD, q.LCT_CD)
   ORDER BY Q1_NO, Q1_LINE_NO`,
);
