/*
 * Keeps the serial numbers given to goods on receipts, shipments, releases and results that go
 * into a warehouse. The view SERIAL_SLIP brings these lines into one shape, and a SERIAL row
 * belongs to its line by slip and line number. The list and the save both count a line's numbers
 * through serialsOf, so what is shown as open and what is accepted agree.
 */
import { withNames } from './names.ts';
import { Refusal, type Handlers } from './requests.ts';

/** Lines whose goods may get serial numbers, by the kinds under which the client asks for them. */
export const serialSchema = `
  CREATE TABLE SERIAL (
    CORP_CODE TEXT, GUBUN TEXT, SLIP_NO TEXT, ITM_LINE_NO NUMERIC, ITM_CD TEXT, SERIAL_NO TEXT, QTY NUMERIC,
    PRIMARY KEY (CORP_CODE, GUBUN, ITM_CD, SERIAL_NO));
  CREATE INDEX SERIAL_LINE ON SERIAL (CORP_CODE, SLIP_NO, ITM_LINE_NO);
  CREATE VIEW SERIAL_SLIP AS
    SELECT CORP_CODE, 'PM_PUR' GUBUN, BIZ_CD, PUR_NO SLIP_NO, PUR_DT SLIP_DT, ITM_LINE_NO, ITM_CD, PUR_QTY QTY
    FROM PM_PUR_LINE JOIN PM_PUR USING (CORP_CODE, PUR_NO)
    UNION ALL SELECT CORP_CODE, 'PM_SALES', BIZ_CD, SALES_NO, SALES_DT, ITM_LINE_NO, ITM_CD, SALES_QTY
    FROM PM_SALES_LINE JOIN PM_SALES USING (CORP_CODE, SALES_NO)
    UNION ALL SELECT CORP_CODE, 'PD_RELEASE', BIZ_CD, MF_NO, MF_DT, ITM_LINE_NO, ITM_CD, CPT_QTY
    FROM PD_REL_LINE JOIN PD_REL USING (CORP_CODE, MF_NO) WHERE MF_SEC = '1'
    UNION ALL SELECT CORP_CODE, 'PM_RCV', BIZ_CD, PS_NO, PS_DT, ITM_LINE_NO, ITM_CD, CPT_QTY
    FROM PD_MFG_LINE JOIN PD_MFG USING (CORP_CODE, PS_NO) WHERE PS_SEC = '2';
`;

/** How many the line `d` of a document has. */
export const serialsOf = (no: string): string =>
  `(SELECT count(*) FROM SERIAL s WHERE s.CORP_CODE = d.CORP_CODE AND s.SLIP_NO = d.${no} AND s.ITM_LINE_NO = d.ITM_LINE_NO)`;

/**
 * The inner query names the count so that the outer one can subtract it: a line of 10 with 7
 * numbers has a RED_QTY of 3.
 */
const slips = withNames(
  ['ITM_CD'],
  `SELECT *, QTY - SERIAL_QTY RED_QTY FROM (
     SELECT *, ${serialsOf('SLIP_NO')} SERIAL_QTY FROM SERIAL_SLIP d
     WHERE CORP_CODE = :CORP_CODE AND GUBUN = :GUBUN AND listed(:BIZ_CD, BIZ_CD) AND within(:FR_DT, :TO_DT, SLIP_DT))
   ORDER BY SLIP_DT DESC, SLIP_NO DESC, ITM_LINE_NO`,
);
const line = 'CORP_CODE = :CORP_CODE AND SLIP_NO = :SLIP_NO AND ITM_LINE_NO = :ITM_LINE_NO';

export const serialHandlers: Handlers = {
  'pm-inv/pm-serial-select': (db, request) => db.rows(slips, request),
  'pm-inv/pm-serial-detail-select': (db, request) => db.rows(`SELECT * FROM SERIAL WHERE ${line} ORDER BY rowid`, request),

  'pm-inv/pm-serial-detail-save': (db, request) => {
    // The alias d is what serialsOf refers to. A work result whose PS_SEC is no longer "2" has
    // left the view and finds no row either.
    const slip = db.row(`SELECT QTY, ${serialsOf('SLIP_NO')} SERIAL_QTY FROM SERIAL_SLIP d WHERE ${line}`, request);
    if (!slip) throw new Refusal('ERR_01', '다른 사용자가 삭제한 라인입니다.');
    const registered =
      'SELECT 1 FROM SERIAL WHERE CORP_CODE = :CORP_CODE AND GUBUN = :GUBUN AND ITM_CD = :ITM_CD AND SERIAL_NO = :SERIAL_NO';
    // Tests the primary key of SERIAL beforehand, so a duplicate gets a refusal the client
    // understands instead of a database error.
    if (db.row(registered, request)) throw new Refusal('ERR_02', '이미 등록된 SERIAL NO.입니다.');
    // Counts rows, not their QTY. With a quantity of 10, the tenth number passes (9 + 1) and the
    // eleventh is refused.
    if (Number(slip['SERIAL_QTY']) + 1 > Number(slip['QTY'])) throw new Refusal('ERR_07', '등록가능한 SERIAL수량을 초과합니다.');
    // Picks out the table's columns, since the request also carries others such as ID_USER.
    const { CORP_CODE, GUBUN, SLIP_NO, ITM_LINE_NO, ITM_CD, SERIAL_NO, QTY } = request;
    db.insert('SERIAL', { CORP_CODE, GUBUN, SLIP_NO, ITM_LINE_NO, ITM_CD, SERIAL_NO, QTY });
    return [];
  },
  'pm-inv/pm-serial-detail-delete': (db, request) => {
    db.run(`DELETE FROM SERIAL WHERE ${line} AND among(:SERIAL_NO, SERIAL_NO)`, request);
    return [];
  },
};
