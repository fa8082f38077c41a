import type { DocumentKind } from './documents.ts';
import type { Handler, Handlers } from './requests.ts';

/** Every movement there ever was: the opening stock and the lines of the documents. Balances are its sums. */
export function movementView(kinds: DocumentKind[]): string {
  const openingStock = "SELECT CORP_CODE, '' TBL_GUBUN, '' KEY_NO, STORAGE_CD, LCT_CD, ITM_CD, LOT_NO, QTY FROM STOCK";
  const documents = kinds
    .filter((kind) => kind.moves)
    .map(({ table, no, moves }) => `SELECT CORP_CODE, '${table}', ${no}, STORAGE_CD, LCT_CD, ITM_CD, LOT_NO, ${moves} FROM ${table}_LINE`);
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

export const stockHandlers: Handlers = {
  'common/detail-end-qty-check': balances,
  'common/detail-move-end-qty-check': balances,
  'common/head-end-qty-check': (db, request) => db.rows(indispensable, request),
};
