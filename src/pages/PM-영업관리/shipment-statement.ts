import type { GoodsTradeRow } from '../../families/trade/goods-trade-fields';
import { ApiPaths } from '../../services/api-paths';
import type { DbHelper } from '../../services/db-helper';
import { shipment } from './shipment';
import {
  type PrintTools,
  type PrintedHead,
  type PrintedLine,
  type Statement,
  printEntered,
  printStatement,
  printedGoods,
} from './statement';

const { number, date, amounts } = shipment.declared.names;

/** A line as the server sends it for a list: with what the statement needs of the head. */
type StoredLine = PrintedLine & { SALES_DT: string; CUST_NM: string };

/** The shipment on an entry page. */
export const printShipment = (head: PrintedHead, lines: readonly PrintedLine[], page: PrintTools): Promise<void> =>
  printEntered(lines, page, () =>
    shipmentStatement(
      { number: head[number.head], date: head[date.head].replaceAll('-', ''), supplier: head.bizInfo.nm, customer: head.custInfo.nm },
      lines,
    ),
  );

/** Shipments of a list, one statement after the other. One whose lines can't be read has been told, and is left out. */
export async function printShipments(
  shipments: readonly Pick<GoodsTradeRow, typeof number.field>[],
  supplier: string,
  list: PrintTools & { dbhelper: DbHelper },
): Promise<void> {
  for (const shipped of shipments) {
    const SALES_NO = shipped[number.field];
    const lines = await list.dbhelper.select<StoredLine>(ApiPaths.SALES.SALES_SELECT, { SALES_NO, GUBUN: 'DETAIL' });
    const [head] = lines;
    if (!head) continue;
    const { SALES_DT, CUST_NM } = head;
    await printStatement(shipmentStatement({ number: SALES_NO, date: SALES_DT, supplier, customer: CUST_NM }, lines), list);
  }
}

export function shipmentStatement(
  head: Pick<Statement, 'number' | 'date' | 'supplier' | 'customer'>,
  lines: readonly PrintedLine[],
): Statement {
  const { quantity, sum, ...goods } = printedGoods(lines, amounts, figures);
  return {
    ...head,
    ...goods,
    totals: [
      ['총매출액', sum],
      ['총 수 량', quantity],
    ],
    foot: ['    서명                    (인)'],
  };
}

const figures = new Intl.NumberFormat('en-US', { maximumFractionDigits: 3, signDisplay: 'negative' });
