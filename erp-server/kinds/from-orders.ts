import type { DocumentKind } from '../documents.ts';
import { withNames } from '../names.ts';
import type { Handler, Path } from '../requests.ts';

/** The names of goods that change hands, of the orders behind them, and of the inspections between: as their columns begin. */
interface FromOrders {
  goods: 'SALES' | 'PUR';
  order: 'SO' | 'PO';
  inspection: 'Q1' | 'Q2';
  /** SQL that tells of an order whether goods may follow. */
  isOpen: string;
  /** Further columns of an order line `l` that its goods take along. */
  carried: string;
  paths: Record<'orders' | 'orderQuantities' | 'inspections' | 'inspectionQuantities', Path>;
  /** Tells how much of an order line is taken. */
  orderQuantities: Handler;
}

/**
 * Shipments and receipts are made from what is left of order lines, or of those that an inspection has passed. Inspections are made
 * elsewhere.
 */
export function fromOrders(names: FromOrders): Required<Pick<DocumentKind, 'sourceLeft' | 'further' | 'schema'>> {
  const { goods, order, inspection, isOpen, carried, paths, orderQuantities } = names;
  const [no, line, checkNo, checkLine] = [`${order}_NO`, `${order}_ITM_LINE_NO`, `${inspection}_NO`, `${inspection}_LINE_NO`];
  const checks = `${goods}_QC`;

  /** With names that no longer tell where the line comes from. */
  const orderLine = `
    CORP_CODE, ${no}, ${order}_DT, ITM_LINE_NO ${line}, BIZ_CD, CUST_CD, PIC_CD, UC_TYPE, MEMO, ITM_CD, PJT_CD, VAT_INCLUDE_ST, ${order}_UC UC,
    ${order}_UC ORG_UC, DUE_DT, ETC ETC2, ${carried}`;
  const named = ['PIC_CD', 'ITM_CD', 'PJT_CD'];
  const ofPartner = 'listed(:BIZ_CD, BIZ_CD) AND listed(:CUST_CD, CUST_CD) AND listed(:PIC_CD, PIC_CD)';
  const openLines = withNames(
    named,
    `SELECT ${orderLine}, ITM_LINE_NO LINE_NO, LEFT_QTY QTY, '' LOT_NO, '' ${checkNo}, '' ${checkLine}
     FROM PM_${order}_LINE l JOIN PM_${order} USING (CORP_CODE, ${no}) JOIN ${order}_USE USING (CORP_CODE, ${no}, ITM_LINE_NO)
     WHERE CORP_CODE = :CORP_CODE AND ${isOpen} AND LEFT_QTY > 0 AND within(:FR_DT, :TO_DT, ${order}_DT) AND ${ofPartner}
     ORDER BY ${no}, ITM_LINE_NO`,
  );
  const passedLines = withNames(
    named,
    `SELECT ${orderLine}, ${checkNo}, ${inspection}_DT, ${checkLine}, ${checkLine} LINE_NO, REF_QTY_CAL QTY, q.LOT_NO
     FROM ${checks}_USE q JOIN PM_${order}_LINE l USING (CORP_CODE, ${no}) JOIN PM_${order} USING (CORP_CODE, ${no})
     WHERE CORP_CODE = :CORP_CODE AND ITM_LINE_NO = ${line} AND REF_QTY_CAL > 0 AND within(:FR_DT, :TO_DT, ${inspection}_DT) AND ${ofPartner}
       AND listed(:STORAGE_CD, q.STORAGE_CD) AND listed(:LCT_CD, q.LCT_CD)
     ORDER BY ${checkNo}, ${checkLine}`,
  );

  return {
    sourceLeft: `
      SELECT REF_QTY_CAL FROM ${checks}_USE WHERE CORP_CODE = :CORP_CODE AND ${checkNo} = :${checkNo} AND ${checkLine} = :${checkLine} UNION ALL
      SELECT LEFT_QTY FROM ${order}_USE WHERE CORP_CODE = :CORP_CODE AND ${no} = :${no} AND ITM_LINE_NO = :${line} AND :${checkNo} = ''`,
    further: {
      [paths.orders]: ((db, request) => db.rows(openLines, request)) satisfies Handler,
      [paths.orderQuantities]: orderQuantities,
      [paths.inspections]: ((db, request) => db.rows(passedLines, request)) satisfies Handler,
      [paths.inspectionQuantities]: ((db, request) =>
        db.rows(
          `SELECT REF_QTY_CAL FROM ${checks}_USE WHERE CORP_CODE = :CORP_CODE AND ${checkNo} = :${checkNo} AND ${checkLine} = :ITM_LINE_NO`,
          request,
        )) satisfies Handler,
    },
    schema: `
      CREATE INDEX PM_${goods}_LINE_${order} ON PM_${goods}_LINE (CORP_CODE, ${no}, ${line});
      CREATE TABLE ${checks} (
        CORP_CODE TEXT, ${checkNo} TEXT, ${checkLine} NUMERIC, ${inspection}_DT TEXT, ${no} TEXT, ${line} NUMERIC, STORAGE_CD TEXT, LCT_CD TEXT,
        LOT_NO TEXT, ${inspection}_QTY NUMERIC, PRIMARY KEY (CORP_CODE, ${checkNo}, ${checkLine}));
      CREATE INDEX ${checks}_${order} ON ${checks} (CORP_CODE, ${no}, ${line});
      CREATE VIEW ${checks}_USE AS
        SELECT *, ${inspection}_QTY - (SELECT total(${goods}_QTY) FROM PM_${goods}_LINE s
          WHERE s.CORP_CODE = q.CORP_CODE AND s.${checkNo} = q.${checkNo} AND s.${checkLine} = q.${checkLine}) REF_QTY_CAL FROM ${checks} q;
    `,
  };
}
