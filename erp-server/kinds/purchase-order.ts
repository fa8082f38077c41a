/*
 * Describes the purchase order as data: its columns, states, error codes and request handlers. The
 * view PO_USE in its schema adds up, for each order line, what receipts, inspections and PO_FOLLOW
 * have taken. `purchaseOrderUse` turns that view into flags for heads and lines, into the
 * condition `takenOver` and into the bar on cancelling a confirmation, so these all rest on the
 * same sums.
 */
import { changeState, type DocumentKind } from '../documents.ts';
import { codesOf, type Handler } from '../requests.ts';
import { orderUse } from './order-use.ts';

/**
 * This must stand before `purchaseOrder`, which calls it while it is being built. `barred` can
 * stand below, because function declarations are hoisted.
 */
export const purchaseOrderUse = orderUse('PO_USE', 'PO_NO');

/**
 * The names under `locks` are the keys of `codes`: a confirmed order answers ERR_02 on save but
 * ERR_01 on delete. In PO_USE, goods received through an inspection already count in R2_QTY, so
 * LEFT_QTY takes off only receipts without a Q2_NO. With 100 ordered, 30 received directly, 20
 * received out of 40 inspected and an R5_QTY of 10, LEFT_QTY is 100 - 30 - 40 - 10 = 20. USED_QTY
 * is 50 + 40 + 10 = 100, with those 20 in it twice; the flags here only compare it with zero.
 */
export const purchaseOrder: DocumentKind = {
  table: 'PM_PO',
  no: 'PO_NO',
  dt: 'PO_DT',
  prefix: 'PO',
  head: ['BIZ_CD', 'CUST_CD', 'PIC_CD', 'DEPT_EMP_CD', 'UC_TYPE', 'VAT_TYPE', 'MEMO'],
  states: { PO_CF_ST: { first: '0', locks: { 1: 'confirmed' } }, PO_CLS_ST: { first: '1', locks: { 2: 'onHold', 3: 'closed' } } },
  line: ['ITM_CD', 'VAT_INCLUDE_ST', 'QC_YN', 'PJT_CD', 'DUE_DT', 'ETC', 'BARCODE_NO', 'PO_REQ_NO', 'PO_REQ_LINE_NO'],
  amounts: 'PO_',
  takenOver: `${purchaseOrderUse.line('USED_QTY')} = '1'`,

  headExtras: {
    PO_REQ_YN: `CASE WHEN EXISTS (SELECT 1 FROM PM_PO_LINE l WHERE l.CORP_CODE = d.CORP_CODE AND l.PO_NO = d.PO_NO AND PO_REQ_NO <> '') THEN '1' ELSE '' END`,
    PO_PUR_YN: purchaseOrderUse.order('RECEIVED_QTY'),
    PO_R2_YN: purchaseOrderUse.order('R2_QTY'),
    PO_R5_YN: purchaseOrderUse.order('R5_QTY'),
  },
  lineExtras: {
    PUR_YN: purchaseOrderUse.line('RECEIVED_QTY'),
    QC_REF_YN: purchaseOrderUse.line('R2_QTY + R5_QTY'),
    DELETE_YN: `CASE ${purchaseOrderUse.line('USED_QTY')} WHEN '1' THEN '0' ELSE '1' END`,
  },

  paths: { save: 'pur/po-save', select: 'pur/po-select', deleteCheck: 'pur/po-delete-check', delete: 'pur/po-delete' },
  codes: {
    save: { noNumber: 'ERR_01', confirmed: 'ERR_02', onHold: 'ERR_03', closed: 'ERR_04', gone: 'ERR_05', lineGone: 'ERR_06' },
    headSave: { confirmed: 'ERR_01', onHold: 'ERR_02', closed: 'ERR_03', gone: 'ERR_04' },
    delete: { confirmed: 'ERR_01', onHold: 'ERR_02', closed: 'ERR_03', gone: 'ERR_04' },
  },

  further: {
    // What has arrived or is being inspected was ordered, so its order stays confirmed.
    'pur/po-cfst-check': barred({
      CONFIRM: "PO_CF_ST = '0' AND PO_CLS_ST = '1'",
      CANCEL: `PO_CF_ST = '1' AND PO_CLS_ST = '1' AND ${purchaseOrderUse.order('USED_QTY')} = ''`,
    }),
    'pur/po-clsst-check': barred({ CONFIRM: "PO_CLS_ST <> '3'", CANCEL: "PO_CLS_ST <> '1'" }),
    'pur/po-st-update': (db, request) =>
      changeState(db, purchaseOrder, request, request['GUBUN'] === 'PO_CF_ST' ? 'PO_CF_ST' : 'PO_CLS_ST'),
    'pur/po-qty-check': purchaseOrderUse.ofLine('REF_PO_NO', 'REF_PO_REQ_NO', 'REF_QTY_CAL', 'PO_QTY', 'APL_PUR_QTY', 'R2_QTY', 'R5_QTY'),
  },

  /** Purchase requests are made elsewhere; so are inspections at the border, which PO_FOLLOW keeps. */
  schema: `
    CREATE TABLE PO_FOLLOW (CORP_CODE TEXT, PO_NO TEXT, ITM_LINE_NO NUMERIC, R5_QTY NUMERIC, PRIMARY KEY (CORP_CODE, PO_NO, ITM_LINE_NO));
    CREATE TABLE PO_REQ (
      CORP_CODE TEXT, PO_REQ_NO TEXT, PO_REQ_LINE_NO NUMERIC, REQ_QTY NUMERIC, PRIMARY KEY (CORP_CODE, PO_REQ_NO, PO_REQ_LINE_NO));
    CREATE VIEW PO_USE AS
      SELECT *, RECEIVED_QTY + R2_QTY + R5_QTY USED_QTY, PO_QTY - APL_PUR_QTY - R2_QTY - R5_QTY LEFT_QTY,
        CASE WHEN RECEIVED_QTY > 0 THEN PO_NO ELSE '' END REF_PO_NO FROM (
        SELECT l.CORP_CODE, l.PO_NO, l.ITM_LINE_NO, l.PO_REQ_NO REF_PO_REQ_NO, coalesce(l.PO_QTY, 0) PO_QTY,
          (SELECT total(REQ_QTY) FROM PO_REQ r WHERE r.CORP_CODE = l.CORP_CODE AND r.PO_REQ_NO = l.PO_REQ_NO AND r.PO_REQ_LINE_NO = l.PO_REQ_LINE_NO)
            - coalesce(l.PO_QTY, 0) REF_QTY_CAL,
          (SELECT total(PUR_QTY) FROM PM_PUR_LINE p
            WHERE p.CORP_CODE = l.CORP_CODE AND p.PO_NO = l.PO_NO AND p.PO_ITM_LINE_NO = l.ITM_LINE_NO) RECEIVED_QTY,
          (SELECT total(PUR_QTY) FROM PM_PUR_LINE p
            WHERE p.CORP_CODE = l.CORP_CODE AND p.PO_NO = l.PO_NO AND p.PO_ITM_LINE_NO = l.ITM_LINE_NO AND p.Q2_NO = '') APL_PUR_QTY,
          (SELECT total(Q2_QTY) FROM PUR_QC q WHERE q.CORP_CODE = l.CORP_CODE AND q.PO_NO = l.PO_NO AND q.PO_ITM_LINE_NO = l.ITM_LINE_NO) R2_QTY,
          coalesce(R5_QTY, 0) R5_QTY
        FROM PM_PO_LINE l LEFT JOIN PO_FOLLOW USING (CORP_CODE, PO_NO, ITM_LINE_NO));
  `,
};

/** Of the listed orders those that may not take the new state: each question has the condition on which they may. */
function barred(conditions: { CONFIRM: string; CANCEL: string }): Handler {
  return (db, request) => {
    // In these checks GUBUN is CONFIRM or CANCEL; in the state update it holds the name of the
    // state column instead.
    const may = conditions[request['GUBUN'] as 'CONFIRM'];
    // The alias `d` is needed, because the flag for USED_QTY refers to the order by that name.
    const mayChange = `SELECT 1 FROM PM_PO d WHERE CORP_CODE = :CORP_CODE AND PO_NO = :PO_NO AND ${may}`;
    // Each number is asked for on its own, replacing the request's whole list in PO_NO. An order
    // that no longer exists finds no row and so is listed as barred too; an empty answer means
    // that all of them may change.
    return codesOf(request['PO_NO'])
      .filter((PO_NO) => !db.row(mayChange, { ...request, PO_NO }))
      .map((PO_NO) => ({ PO_NO }));
  };
}
