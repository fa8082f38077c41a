import type { DocumentKind } from './documents.ts';
import { withNames } from './names.ts';
import { codesOf, type Handler, type Handlers } from './requests.ts';

/** Every movement there ever was: the opening stock and the lines of the documents. Balances are its sums. */
export function movementView(kinds: DocumentKind[]): string {
  const openingStock = "SELECT CORP_CODE, '' TBL_GUBUN, '' KEY_NO, '' DT, STORAGE_CD, LCT_CD, ITM_CD, LOT_NO, QTY, 0 BOOKED_QTY FROM STOCK";
  const documents = kinds.flatMap(({ table, no, dt, inOut, moves = {} }) =>
    Object.entries(moves).map(
      ([storage, quantity]) =>
        `SELECT CORP_CODE, '${table}', ${no}, ${dt}, ${storage}, ${storage.replace('STORAGE', 'LCT')}, ITM_CD, LOT_NO,
           -(${inOut}) * (${quantity}), ${quantity}
         FROM ${table}_LINE JOIN ${table} USING (CORP_CODE, ${no})`,
    ),
  );
  return `CREATE VIEW MOVEMENT AS ${[openingStock, ...documents].join(' UNION ALL ')};\n`;
}

/**
 * What lies on the shop floor: materials released to it and used up there, and what its steps have made, until the next one takes it or
 * it goes into a warehouse.
 */
export const floorView = `
  CREATE VIEW FLOOR AS
    SELECT CORP_CODE, MF_DT DT, FACTORY_CD, PRC_CD, WKS_CD, ITM_CD, CASE MF_SEC WHEN '2' THEN -CPT_QTY ELSE CPT_QTY END QTY
    FROM PD_REL_LINE JOIN PD_REL USING (CORP_CODE, MF_NO)
    UNION ALL SELECT CORP_CODE, PS_DT, FACTORY_CD, PRC_CD, WKS_CD, i.ITM_CD, -QTY FROM PD_INPUT i JOIN PD_MFG USING (CORP_CODE, PS_NO)
    UNION ALL SELECT CORP_CODE, PS_DT, FACTORY_CD, PRC_CD, WKS_CD, ITM_CD, -QTY_SUM FROM MADE WHERE PRO_SEQ + 0 > 1
    UNION ALL SELECT CORP_CODE, PS_DT, TO_FACTORY_CD, TO_PRC_CD, TO_WKS_CD, ITM_CD, GOOD_QTY FROM MADE WHERE PS_SEC = '1'
    UNION ALL SELECT CORP_CODE, PS_DT, FACTORY_CD, PRC_CD, WKS_CD, ITM_CD, GOOD_QTY FROM MADE WHERE PS_SEC = '3';
  CREATE VIEW MADE AS
    SELECT *, coalesce(CPT_QTY, 0) + coalesce(CCS_QTY, 0) GOOD_QTY FROM PD_MFG JOIN PD_MFG_LINE USING (CORP_CODE, PS_NO);
`;

const balance = `
  SELECT total(QTY) END_QTY FROM MOVEMENT WHERE CORP_CODE = :CORP_CODE AND STORAGE_CD = :STORAGE_CD AND ITM_CD = :ITM_CD`;

/** Items and warehouses come as pairs of lists, or as a list of items for one warehouse; a move also names where to. */
const balances: Handler = (db, request) => {
  const [items, storages, targets] = [request['ITM_CD'], request['STORAGE_CD'], request['TO_STORAGE_CD']].map(codesOf);
  return items!.map((ITM_CD, at) => {
    const endQty = (all: string[]): unknown => db.row(balance, { ...request, ITM_CD, STORAGE_CD: all[at] ?? all[0] })!['END_QTY'];
    return {
      ITM_CD,
      STORAGE_CD: storages![at] ?? storages![0],
      END_QTY: endQty(storages!),
      ...(request['TO_STORAGE_CD'] && { TO_END_QTY: endQty(targets!) }),
    };
  });
};

/**
 * Documents without which a warehouse would hold less than nothing. Whoever asks says which way their goods have gone: deleted, a
 * document gives back what it took (IN_OUT 1) or takes what it brought (-1).
 */
const indispensable = `
  SELECT DISTINCT KEY_NO FROM (
    SELECT KEY_NO, STORAGE_CD, ITM_CD, -:IN_OUT * sum(BOOKED_QTY) missing FROM MOVEMENT
    WHERE CORP_CODE = :CORP_CODE AND TBL_GUBUN = :TBL_GUBUN AND among(:KEY_NO_LIST, KEY_NO) GROUP BY KEY_NO, STORAGE_CD, ITM_CD
  ) d
  WHERE missing > 0 AND missing > (
    SELECT total(QTY) FROM MOVEMENT m WHERE m.CORP_CODE = :CORP_CODE AND m.STORAGE_CD = d.STORAGE_CD AND m.ITM_CD = d.ITM_CD)`;

/** What lay there before the period, what came and went in it, and what is left. Each mode also tells the next place apart. */
function inventory(movements: string, modes: readonly string[]): Handler {
  const places = modes.map((mode) => `${mode}_CD`);
  const statement = (shown: readonly string[]): string =>
    withNames(
      ['BIZ_CD', 'ITM_CD', ...shown],
      `SELECT *, BGN_QTY + IN_QTY - OUT_QTY INV_QTY FROM (
         SELECT CORP_CODE, BIZ_CD, ITM_CD, ${shown}, total(CASE WHEN DT < :from THEN QTY END) BGN_QTY,
           total(CASE WHEN DT >= :from THEN max(QTY, 0) END) IN_QTY, total(CASE WHEN DT >= :from THEN max(-QTY, 0) END) OUT_QTY
         FROM ${movements} JOIN ITM USING (CORP_CODE, ITM_CD)
         WHERE CORP_CODE = :CORP_CODE AND within('', :TO_DT, DT) AND found(:ITM_NM, ITM_CD, ITM_NM, STD)
           AND ${['BIZ_CD', ...places].map((place) => `listed(:${place}, ${place})`).join(' AND ')}
         GROUP BY BIZ_CD, ITM_CD, ${shown})
       ORDER BY ${shown}, ITM_CD`,
    );
  const statements = new Map(modes.map((mode, at) => [mode, statement(places.slice(0, at + 1))]));
  return (db, request) =>
    db.rows(statements.get(String(request['GUBUN']))!, { ...request, from: String(request['FR_DT']).replaceAll('-', '') });
}

export const stockHandlers: Handlers = {
  'pm-inv/pm-inv-select': inventory('MOVEMENT JOIN STORAGE USING (CORP_CODE, STORAGE_CD)', ['STORAGE', 'LCT']),
  'pd-inv/pd-inv-select': inventory('FLOOR JOIN FACTORY USING (CORP_CODE, FACTORY_CD)', ['FACTORY', 'PRC', 'WKS']),
  'common/detail-end-qty-check': balances,
  'common/detail-move-end-qty-check': balances,
  'common/head-end-qty-check': (db, request) => db.rows(indispensable, request),
};
