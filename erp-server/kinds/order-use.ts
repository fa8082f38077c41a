import type { Handler } from '../requests.ts';

/**
 * What other documents have taken of an order: `view` has a row for each order line, with the quantities by their takers. Flags
 * are "1", or empty for no.
 */
export function orderUse(view: 'SO_USE' | 'PO_USE', no: 'SO_NO' | 'PO_NO') {
  const flag = (line: string, quantity: string): string =>
    `CASE WHEN EXISTS (SELECT 1 FROM ${view} u WHERE u.CORP_CODE = d.CORP_CODE AND u.${no} = d.${no}${line} AND ${quantity} > 0) THEN '1' ELSE '' END`;
  const ofLine =
    (...quantities: string[]): Handler =>
    (db, request) =>
      db.rows(`SELECT ${quantities} FROM ${view} WHERE CORP_CODE = :CORP_CODE AND ${no} = :${no} AND ITM_LINE_NO = :ITM_LINE_NO`, request);
  return {
    /** For an order `d`. */
    order: (quantity: string): string => flag('', quantity),
    /** For an order line `d`. */
    line: (quantity: string): string => flag(' AND u.ITM_LINE_NO = d.ITM_LINE_NO', quantity),
    ofLine,
  };
}
