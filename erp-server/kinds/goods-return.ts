/*
 * Builds the document kind for returned goods, for sales and purchases alike, by putting the
 * source's letters into table and column names. One SQL expression for what is left of a source
 * line feeds the list of open lines, the check of a return line and `sourceLeft`. That remainder
 * is worked out from the return lines at each query and not stored, so a changed or deleted return
 * counts at once.
 */
import { type DocumentKind, extras } from '../documents.ts';
import { withNames } from '../names.ts';
import type { Handler, Path } from '../requests.ts';
import { goodsTrade } from './trade.ts';

/** The documents whose goods come back: the letters that the names of their tables and columns begin with. */
type Source = 'SALES' | 'PUR';

interface GoodsReturn extends Pick<DocumentKind, 'prefix' | 'inOut' | 'schema'> {
  paths: DocumentKind['paths'] & Record<'quantityCheck' | 'sourceSelect' | 'sourceQuantityCheck', Path>;
  /** The documents behind the source that a line still names. */
  origins?: readonly string[];
  /** SQL for the quantity of a line `d` that an inspection waits for. */
  inspected?: string;
}

/** SQL for what has come back of a line of the source. */
export const returned = (source: Source, line: string): string => `
  (SELECT total(RTN_QTY) FROM PM_${source}_RTN_LINE r
   WHERE r.CORP_CODE = ${line}.CORP_CODE AND r.${source}_NO = ${line}.${source}_NO AND r.${source}_ITM_LINE_NO = ${line}.ITM_LINE_NO)`;

/** A return is booked against the lines that it takes back, so that nothing comes back twice. */
export function goodsReturn(source: Source, { origins = [], inspected, schema = '', ...rest }: GoodsReturn): DocumentKind {
  // For 'SALES' these are PM_SALES_LINE, SALES_NO, SALES_ITM_LINE_NO, SALES_QTY and SALES_UC. A
  // return line keeps the source's line number in `itemLine`; in the source table the same number
  // is ITM_LINE_NO.
  const [lines, no, itemLine, quantity, price] = [
    `PM_${source}_LINE`,
    `${source}_NO`,
    `${source}_ITM_LINE_NO`,
    `${source}_QTY`,
    `${source}_UC`,
  ];
  // The alias is fixed, so a query that uses this must call the source lines `s`. With 10 sold and
  // returns of 3 and 2, it gives 5; total() yields 0, not null, when there are no returns.
  const left = `(${quantity} - ${returned(source, 's')})`;
  // Spreading undefined adds no key, so a return without inspections gets no R3_QTY among its line
  // extras.
  const inspections = inspected ? { R3_QTY: inspected } : undefined;
  const { quantityCheck, sourceSelect, sourceQuantityCheck } = rest.paths;

  // The array in the column list is joined with commas, so empty `origins` leave no stray comma
  // behind.
  const open = withNames(
    ['PIC_CD', 'ITM_CD', 'PJT_CD'],
    `SELECT CORP_CODE, ${no}, ${source}_DT, ITM_LINE_NO ${itemLine}, PIC_CD, UC_TYPE, ETC1 M_ETC1, ITM_CD, ${left} QTY, ${price} UC, ${price} ORG_UC,
       VAT_INCLUDE_ST, '0' QC_YN, STORAGE_CD, LCT_CD, ${['LOT_NO', 'PJT_CD', 'DUE_DT', 'ETC2', ...origins]}
     FROM ${lines} s JOIN PM_${source} USING (CORP_CODE, ${no})
     WHERE CORP_CODE = :CORP_CODE AND ${left} > 0 AND within(:FR_DT, :TO_DT, ${source}_DT)
       AND listed(:BIZ_CD, BIZ_CD) AND listed(:CUST_CD, CUST_CD) AND listed(:PIC_CD, PIC_CD)
     ORDER BY ${no}, ITM_LINE_NO`,
  );
  const openLines: Handler = (db, request) => db.rows(open, request);

  // Here :ITM_LINE_NO is the return's own line. The remainder already has this line's quantity
  // taken off: if 10 were sold and this line returns 4, RTN_QTY is 4 and SALES_QTY_RED is 6.
  const quantities: Handler = (db, request) =>
    db.rows(
      `SELECT ${no}, RTN_QTY${extras(inspections)},
         (SELECT ${left} FROM ${lines} s WHERE s.CORP_CODE = d.CORP_CODE AND s.${no} = d.${no} AND s.ITM_LINE_NO = d.${itemLine}) ${quantity}_RED
       FROM PM_${source}_RTN_LINE d
       WHERE CORP_CODE = :CORP_CODE AND ${source}_RTN_NO = :${source}_RTN_NO AND ITM_LINE_NO = :ITM_LINE_NO`,
      request,
    );

  // Here :ITM_LINE_NO is a line of the source, and the remainder is not worked out: both of its
  // parts are given.
  const sourceQuantities: Handler = (db, request) =>
    db.rows(
      `SELECT ${quantity}, ${returned(source, 's')} RTN_QTY FROM ${lines} s
       WHERE CORP_CODE = :CORP_CODE AND ${no} = :${no} AND ITM_LINE_NO = :ITM_LINE_NO`,
      request,
    );

  // The index in the schema covers the three columns by which `returned` finds the return lines of
  // a source line.
  return {
    ...goodsTrade('RTN_SLIP_ST'),
    ...rest,
    table: `PM_${source}_RTN`,
    no: `${source}_RTN_NO`,
    dt: `${source}_RTN_DT`,
    line: [
      ...['ITM_CD', 'VAT_INCLUDE_ST', 'QC_YN', 'STORAGE_CD', 'LCT_CD', 'LOT_NO', 'PJT_CD', 'DUE_DT', 'ETC2', 'BARCODE_NO'],
      ...[no, itemLine, ...origins],
    ],
    amounts: `${source}_RTN_`,
    quantity: 'RTN_QTY',
    moves: { STORAGE_CD: 'RTN_QTY' },
    takenOver: inspected ? `${inspected} > 0` : 'FALSE',
    lineExtras: { SERIAL_QTY: '0', ...inspections },
    sourceLeft: `SELECT ${left} FROM ${lines} s WHERE CORP_CODE = :CORP_CODE AND ${no} = :${no} AND ITM_LINE_NO = :${itemLine}`,

    further: { [quantityCheck]: quantities, [sourceSelect]: openLines, [sourceQuantityCheck]: sourceQuantities },
    schema: `CREATE INDEX PM_${source}_RTN_LINE_SOURCE ON PM_${source}_RTN_LINE (CORP_CODE, ${no}, ${itemLine}); ${schema}`,
  };
}
