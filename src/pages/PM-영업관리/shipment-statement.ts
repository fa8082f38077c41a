import { ApiPaths } from '../../services/api-paths';
import type { DbHelper } from '../../services/db-helper';
import { shipment } from './shipment';
import { type PrintTools, type PrintedLine, type Statement, printEntered, printStatement, printedGoods } from './statement';

type ShipmentLine = PrintedLine<'SALES_QTY' | 'SALES_UC' | 'SALES_AMT_KOR' | 'SALES_VAT' | 'SALES_AMT_SUM'>;

/** A line as the server sends it for a list: with what the statement needs of the head. */
interface StoredLine extends ShipmentLine {
  SALES_NO: string;
  SALES_DT: string;
  CUST_NM: string;
}

/** What is printed of the head, as the pages of a shipment hold it. */
interface PrintedHead {
  bizInfo: { nm: string };
  salesNo: string;
  salesDate: string;
  custInfo: { nm: string };
}

/** The shipment on an entry page. */
export const printShipment = (head: PrintedHead, lines: readonly ShipmentLine[], page: PrintTools): Promise<void> =>
  printEntered(lines, page, () => {
    const { salesNo, salesDate, bizInfo, custInfo } = head;
    return shipmentStatement({ number: salesNo, date: salesDate.replaceAll('-', ''), supplier: bizInfo.nm, customer: custInfo.nm }, lines);
  });

/** Shipments of a list, one statement after the other. One whose lines can't be read has been told, and is left out. */
export async function printShipments(
  shipments: readonly { SALES_NO: string }[],
  supplier: string,
  list: PrintTools & { dbhelper: DbHelper },
): Promise<void> {
  for (const { SALES_NO } of shipments) {
    const lines = await list.dbhelper.select<StoredLine>(ApiPaths.SALES.SALES_SELECT, { SALES_NO, GUBUN: 'DETAIL' });
    const [head] = lines;
    if (!head) continue;
    const { SALES_DT, CUST_NM } = head;
    await printStatement(shipmentStatement({ number: SALES_NO, date: SALES_DT, supplier, customer: CUST_NM }, lines), list);
  }
}

export function shipmentStatement(
  head: Pick<Statement, 'number' | 'date' | 'supplier' | 'customer'>,
  lines: readonly ShipmentLine[],
): Statement {
  const { quantity, sum, ...goods } = printedGoods(lines, shipment.declared.names.amounts, figures);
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
