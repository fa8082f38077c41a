/*
 * Keeps work orders and the steps of their route, and answers the client's requests about them.
 * The view WORK_STEP joins each step to its order, to the quantities reported for it and to the
 * step that follows. The list of steps, the lookup of the next place and `workStep` read that
 * view, while a change of state is written to PD_PRO.
 */
import type { Database } from '../database.ts';
import { withNames } from '../names.ts';
import { codesOf, Refusal, type Fields, type Handlers } from '../requests.ts';

const quantities = ['CPT_QTY', 'CCS_QTY', 'DFT_QTY'];
/**
 * The step must be called `p`. The view takes the first two sums off the ordered quantity, and
 * DFT_QTY not: 100 ordered with a CPT_QTY of 60 and a CCS_QTY of 5 leave a PRO_PD_QTY_RED of 35. A
 * step without results gets 0, so its remainder is the full order.
 */
const reported = (quantity: string): string => `
  (SELECT total(${quantity}) FROM PD_MFG r JOIN PD_MFG_LINE USING (CORP_CODE, PS_NO)
   WHERE r.CORP_CODE = p.CORP_CODE AND r.PD_NO = p.PD_NO AND r.PD_LINE_NO = p.PD_LINE_NO AND r.PRO_SEQ = p.PRO_SEQ) PRO_${quantity}`;

/**
 * Work orders are written elsewhere; the client reports on their steps and closes them. What a step has made goes on to the
 * next one, and from the last one into a warehouse.
 */
export const workOrderSchema = `
  CREATE TABLE PD (
    CORP_CODE TEXT, PD_NO TEXT, PD_LINE_NO NUMERIC, PD_DT TEXT, BIZ_CD TEXT, DEPT_EMP_CD TEXT, PIC_CD TEXT, ITM_CD TEXT, PD_QTY NUMERIC,
    QC_YN TEXT, ETC TEXT, SO_NO TEXT, SO_ITM_LINE_NO NUMERIC, PRIMARY KEY (CORP_CODE, PD_NO, PD_LINE_NO));
  CREATE TABLE PD_PRO (
    CORP_CODE TEXT, PD_NO TEXT, PD_LINE_NO NUMERIC, PRO_SEQ NUMERIC, REL_NO TEXT, PRO_ST TEXT, FACTORY_CD TEXT, PRC_CD TEXT, WKS_CD TEXT,
    PRO_CLS_DT TEXT, PRIMARY KEY (CORP_CODE, PD_NO, PD_LINE_NO, PRO_SEQ));
  CREATE VIEW WORK_STEP AS
    SELECT *, PRO_PD_QTY - PRO_CPT_QTY - PRO_CCS_QTY PRO_PD_QTY_RED, CASE TO_REL_NO WHEN '' THEN '2' ELSE '1' END PS_SEC FROM (
      SELECT p.*, PD_DT, BIZ_CD, DEPT_EMP_CD, PIC_CD, ITM_CD, PD_QTY PRO_PD_QTY, QC_YN, ETC, SO_NO, SO_ITM_LINE_NO,
        ${['REL_NO', 'FACTORY_CD', 'PRC_CD', 'WKS_CD'].map((column) => `lead(${column}, 1, '') OVER route TO_${column}`)}, ${quantities.map(reported)}
      FROM PD_PRO p JOIN PD USING (CORP_CODE, PD_NO, PD_LINE_NO)
      WINDOW route AS (PARTITION BY p.CORP_CODE, p.PD_NO, p.PD_LINE_NO ORDER BY PRO_SEQ));
`;

/** An order for one item, and its way over the workplaces: "K11 3, K12 2", each with the state of its step. */
export function openWorkOrder(db: Database, order: Fields, route: string): void {
  db.insert('PD', order);
  // The place in the text sets the sequence: for order W1, "K11 3, K12 2" makes step 1 at K11 with
  // REL_NO W1-1 and step 2 at K12 with W1-2.
  route.split(', ').forEach((stop, at) => {
    const [WKS_CD, PRO_ST] = stop.split(' ') as [string, string];
    const place = db.row('SELECT FACTORY_CD, PRC_CD, WKS_CD FROM WKS WHERE CORP_CODE = :CORP_CODE AND WKS_CD = :WKS_CD', {
      ...order,
      WKS_CD,
    });
    const { CORP_CODE, PD_NO, PD_LINE_NO, PD_DT } = order;
    const key = { CORP_CODE, PD_NO, PD_LINE_NO, PRO_SEQ: at + 1, REL_NO: `${PD_NO}-${at + 1}` };
    // A step that starts in state '3' gets the order's date as its closing date; the others have
    // none.
    db.insert('PD_PRO', { ...key, ...place, PRO_ST, PRO_CLS_DT: PRO_ST === '3' ? PD_DT : '' });
  });
}

/**
 * These four columns are the primary key of PD_PRO, so at most one step matches. They carry no
 * alias, so the text serves both the view and the table.
 */
const step = 'CORP_CODE = :CORP_CODE AND PD_NO = :PD_NO AND PD_LINE_NO = :PD_LINE_NO AND PRO_SEQ = :PRO_SEQ';

/** The step that a result is reported for. */
export const workStep = (db: Database, request: Fields): Fields => db.row(`SELECT * FROM WORK_STEP WHERE ${step}`, request) ?? {};

/**
 * The newest orders come first, but the steps within an order line stay in the order of the route.
 */
const steps = withNames(
  ['BIZ_CD', 'PIC_CD', 'ITM_CD', 'FACTORY_CD', 'PRC_CD', 'WKS_CD', 'TO_FACTORY_CD', 'TO_PRC_CD', 'TO_WKS_CD', 'PRO_ST', 'QC_YN'],
  `SELECT *, PD_LINE_NO LINE_NO, PD_DT PRO_START_DT, PD_DT PRO_END_DT FROM WORK_STEP
   WHERE CORP_CODE = :CORP_CODE AND within(:FR_DT, :TO_DT, PD_DT)
     AND ${['BIZ_CD', 'FACTORY_CD', 'PRC_CD', 'WKS_CD', 'PIC_CD', 'PRO_ST'].map((column) => `listed(:${column}, ${column})`).join(' AND ')}
   ORDER BY PD_DT DESC, PD_NO DESC, PD_LINE_NO, PRO_SEQ`,
);

/**
 * The last step of a route still gives a row, with the TO_ columns of the view empty because
 * lead() has '' as its default.
 */
const next = withNames(
  ['TO_FACTORY_CD', 'TO_PRC_CD', 'TO_WKS_CD'],
  `SELECT CORP_CODE, TO_REL_NO, TO_FACTORY_CD, TO_PRC_CD, TO_WKS_CD FROM WORK_STEP WHERE ${step}`,
);

export const workOrderHandlers: Handlers = {
  'pd-inv/pd-mfg-pd-select': (db, request) => db.rows(steps, request),
  'pd-inv/pd-mfg-to-rel-select': (db, request) => db.rows(next, request),
  'pd-inv/pd-mfg-pro-st-update': (db, request) => {
    for (const key of codesOf(request['KEY_NO_LIST'])) {
      // A key is order number, line, step and perhaps a closing date, joined by underscores, so
      // the order number itself must not contain one. Without the fourth part the closing date
      // becomes empty.
      const [PD_NO, PD_LINE_NO, PRO_SEQ, closed = ''] = key.split('_') as [string, string, string, string?];
      // PRO_ST comes from the request and is the same for all keys; the fields after the spread
      // belong to this key. The date loses its hyphens.
      const change = { ...request, PD_NO, PD_LINE_NO, PRO_SEQ, PRO_CLS_DT: closed.replaceAll('-', '') };
      const isThere = db.run(`UPDATE PD_PRO SET PRO_ST = :PRO_ST, PRO_CLS_DT = :PRO_CLS_DT WHERE ${step}`, change);
      // No changed row means that the step is gone. The first such key ends the loop, and those
      // after it are not tried.
      if (!isThere) throw new Refusal('ERR_99', '다른 사용자가 삭제한 작업지시입니다.');
    }
    return [];
  },
};
