import { countedQuantities, refuseUnlessOpen, save, select, type DocumentKind } from '../documents.ts';
import { billOfMaterials } from '../names.ts';
import { Refusal } from '../requests.ts';
import { workOrderHandlers, workOrderSchema, workStep } from './work-order.ts';

const closedMonths = { monthClosed: 'ERR_01', productionClosed: 'ERR_02' };
const inputCodes = { ...closedMonths, gone: 'ERR_03', processed: 'ERR_04' };
const inspected = `
  (SELECT total(Q6_QTY) FROM PD_MFG_QC q WHERE q.CORP_CODE = d.CORP_CODE AND q.PS_NO = d.PS_NO AND q.ITM_LINE_NO = d.ITM_LINE_NO)`;

/**
 * What the shop floor has made, freely or for a step of a work order. PS_SEC tells where it goes: "1" on to another process,
 * "2" into a warehouse, "3" it stays. Once its material has been booked, nothing about it changes any more.
 */
export const workResult: DocumentKind = {
  table: 'PD_MFG',
  no: 'PS_NO',
  dt: 'PS_DT',
  prefix: 'PS',
  head: [
    ...['BIZ_CD', 'PIC_CD', 'DEPT_EMP_CD', 'FACTORY_CD', 'PRC_CD', 'WKS_CD', 'PS_SEC', 'TO_STORAGE_CD', 'TO_LCT_CD'],
    ...['TO_FACTORY_CD', 'TO_PRC_CD', 'TO_WKS_CD', 'ETC1', 'PD_NO', 'PD_LINE_NO', 'PRO_SEQ', 'REL_NO'],
  ],
  states: { MAT_INPUT_YN: { first: '0', locks: { 1: 'processed' } } },
  line: ['ITM_CD', ...countedQuantities, 'QC_YN', 'DFT_CD', 'DFT_RMK', 'PJT_CD', 'LOT_NO', 'ETC2', 'BARCODE_NO'],
  inOut: '-1',
  moves: { TO_STORAGE_CD: "CASE PS_SEC WHEN '2' THEN CPT_QTY ELSE 0 END" },
  takenOver: `${inspected} > 0`,
  lineExtras: {
    BOM_YN: billOfMaterials('d'),
    // The item is that of the work order.
    PS_TYPE: "CASE h.PD_NO WHEN '' THEN '0' ELSE '2' END",
    QC_REF_YN: `CASE WHEN ${inspected} > 0 THEN '1' ELSE '0' END`,
  },

  paths: {
    save: 'pd-inv/pd-mfg-save',
    select: 'pd-inv/pd-mfg-select',
    deleteCheck: 'pd-inv/pd-mfg-delete-check',
    delete: 'pd-inv/pd-mfg-delete',
  },
  codes: {
    save: { ...closedMonths, noNumber: 'ERR_03', processed: 'ERR_04', gone: 'ERR_05', lineGone: 'ERR_06' },
    delete: { ...closedMonths, gone: 'ERR_03' },
  },

  further: {
    ...workOrderHandlers,

    /**
     * The first line makes the result, the others follow under its number. What was made stays where it is until the last line has
     * come, and goes on then.
     */
    'pd-inv/pd-mfg-ps-make': (db, request) => {
      const { PRO_ST, TO_REL_NO, BIZ_CD, DEPT_EMP_CD, FACTORY_CD, PRC_CD, WKS_CD, REL_NO } = workStep(db, request);
      if (PRO_ST !== '2') throw new Refusal('ERR_03', '마감된 작업지시입니다.');
      if ((request['TO_REL_NO'] ?? '') !== TO_REL_NO) throw new Refusal('ERR_99', '다음 공정의 REL번호가 올바르지 않습니다.');
      const begun = db.row('SELECT PS_SEC FROM PD_MFG WHERE CORP_CODE = :CORP_CODE AND PS_NO = :PS_NO', request);
      if (begun && begun['PS_SEC'] !== '3') throw new Refusal('ERR_99', '이미 완료된 실적입니다.');

      const isLast = request['IS_LAST'] === 'Y';
      const place = { BIZ_CD, DEPT_EMP_CD, FACTORY_CD, PRC_CD, WKS_CD, REL_NO, PS_SEC: isLast ? request['PS_SEC'] : '3' };
      return [save(db, workResult, { ...request, ...place, DETAIL_STATUS: 'I', HEAD_STATUS: begun && isLast ? 'U' : 'R' }, closedMonths)];
    },

    /** What was reported for a release, the latest first. */
    'pd-inv/pd-mfg-rel-scan': (db, request) => select(workResult)(db, { ...request, GUBUN: 'HEAD' }),

    'pd-inv/pd-mfg-qty-check': (db, request) =>
      db.rows(
        `SELECT QTY_SUM, o.SO_NO, SO_QTY, PE_QTY, PN_QTY, PS_QTY, ${inspected} Q6_QTY
         FROM PD_MFG_LINE d JOIN PD_MFG h USING (CORP_CODE, PS_NO) LEFT JOIN PD o USING (CORP_CODE, PD_NO, PD_LINE_NO)
           LEFT JOIN SO_USE u ON u.CORP_CODE = d.CORP_CODE AND u.SO_NO = o.SO_NO AND u.ITM_LINE_NO = o.SO_ITM_LINE_NO
         WHERE d.CORP_CODE = :CORP_CODE AND d.PS_NO = :PS_NO AND d.ITM_LINE_NO = :ITM_LINE_NO`,
        request,
      ),

    'pd-inv/pd-mfg-mat-input-check': (db, request) => {
      refuseUnlessOpen(db, workResult, request, inputCodes);
      return [];
    },
    'pd-inv/pd-mfg-mat-input': (db, request) => {
      refuseUnlessOpen(db, workResult, request, inputCodes);
      db.run("UPDATE PD_MFG SET MAT_INPUT_YN = '1' WHERE CORP_CODE = :CORP_CODE AND PS_NO = :PS_NO", request);
      db.run(
        `INSERT INTO PD_INPUT
         SELECT CORP_CODE, PS_NO, MAT_ITM_CD, total(MAT_QTY * QTY_SUM) FROM PD_MFG_LINE JOIN BOM USING (CORP_CODE, ITM_CD)
         WHERE CORP_CODE = :CORP_CODE AND PS_NO = :PS_NO GROUP BY MAT_ITM_CD`,
        request,
      );
      return [];
    },
  },

  /** The material that each result has used up, and how much of a line was inspected elsewhere. */
  schema: `
    ${workOrderSchema}
    CREATE TABLE PD_INPUT (CORP_CODE TEXT, PS_NO TEXT, ITM_CD TEXT, QTY NUMERIC, PRIMARY KEY (CORP_CODE, PS_NO, ITM_CD));
    CREATE TABLE PD_MFG_QC (CORP_CODE TEXT, PS_NO TEXT, ITM_LINE_NO NUMERIC, Q6_QTY NUMERIC);
  `,
};
