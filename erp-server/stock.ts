import type { DocumentKind } from './documents.ts';
import { withNames } from './names.ts';
import type { Handler, Handlers } from './requests.ts';

/** Every movement there ever was: the opening stock and the lines of the documents. Balances are its sums. */
export function movementView(kinds: DocumentKind[]): string {
  const openingStock = "SELECT CORP_CODE, '' TBL_GUBUN, '' KEY_NO, '' DT, STORAGE_CD, LCT_CD, ITM_CD, LOT_NO, QTY FROM STOCK";
  const documents = kinds.flatMap(({ table, no, dt, moves = {} }) =>
    Object.entries(moves).map(
      ([storage, quantity]) =>
        `SELECT CORP_CODE, '${table}', ${no}, ${dt}, ${storage}, ${storage.replace('STORAGE', 'LCT')}, ITM_CD, LOT_NO, ${quantity}
         FROM ${table}_LINE JOIN ${table} USING (CORP_CODE, ${no})`,
    ),
  );
  return `CREATE VIEW MOVEMENT AS ${[openingStock, ...documents].join(' UNION ALL ')};\n`;
}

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

export const codesOf = (list: unknown): string[] =>
  String(list ?? '')
    .replace(/\|$/, '')
    .split('|');

/** Documents without which a warehouse would hold less than nothing. */
const indispensable = `
  SELECT DISTINCT KEY_NO FROM (
    SELECT KEY_NO, STORAGE_CD, ITM_CD, sum(QTY) brought FROM MOVEMENT
    WHERE CORP_CODE = :CORP_CODE AND TBL_GUBUN = :TBL_GUBUN AND among(:KEY_NO_LIST, KEY_NO) GROUP BY KEY_NO, STORAGE_CD, ITM_CD
  ) d
  WHERE brought > 0 AND brought > (
    SELECT total(QTY) FROM MOVEMENT m WHERE m.CORP_CODE = :CORP_CODE AND m.STORAGE_CD = d.STORAGE_CD AND m.ITM_CD = d.ITM_CD)`;

/** What lay there before the period, what came and went in it, and what is left: by warehouse, or by location too. */
const inventory = (places: readonly string[]): string =>
  withNames(
    ['BIZ_CD', 'ITM_CD', ...places],
    `SELECT *, BGN_QTY + IN_QTY - OUT_QTY INV_QTY FROM (
       SELECT m.CORP_CODE, BIZ_CD, ITM_CD, ${places.map((place) => `m.${place}`)}, total(CASE WHEN DT < :from THEN QTY END) BGN_QTY,
         total(CASE WHEN DT >= :from THEN max(QTY, 0) END) IN_QTY, total(CASE WHEN DT >= :from THEN max(-QTY, 0) END) OUT_QTY
       FROM MOVEMENT m JOIN STORAGE USING (CORP_CODE, STORAGE_CD) JOIN ITM USING (CORP_CODE, ITM_CD)
       WHERE m.CORP_CODE = :CORP_CODE AND within('', :TO_DT, DT) AND found(:ITM_NM, ITM_CD, ITM_NM, STD)
         AND listed(:BIZ_CD, BIZ_CD) AND listed(:STORAGE_CD, STORAGE_CD) AND listed(:LCT_CD, m.LCT_CD)
       GROUP BY BIZ_CD, ITM_CD, ${places.map((place) => `m.${place}`)})
     ORDER BY ${places}, ITM_CD`,
  );
const byStorage = inventory(['STORAGE_CD']);
const byLocation = inventory(['STORAGE_CD', 'LCT_CD']);

export const stockHandlers: Handlers = {
  'pm-inv/pm-inv-select': (db, request) =>
    db.rows(request['GUBUN'] === 'LCT' ? byLocation : byStorage, { ...request, from: String(request['FR_DT']).replaceAll('-', '') }),
  'common/detail-end-qty-check': balances,
  'common/detail-move-end-qty-check': balances,
  'common/head-end-qty-check': (db, request) => db.rows(indispensable, request),
};
