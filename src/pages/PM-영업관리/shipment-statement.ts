import type { DocumentLine, Numeric } from '../../engine/document-kind';
import { numberOf } from '../../services/amount-calc';
import { ApiPaths } from '../../services/api-paths';
import type { DbHelper } from '../../services/db-helper';
import { type PrintTools, type Statement, printStatement } from './statement';

/** What is printed of a shipment's line. */
type PrintedLine = Pick<DocumentLine, 'ITM_LINE_NO' | 'ITM_NM'> &
  Partial<Record<'SALES_QTY' | 'SALES_UC' | 'SALES_AMT_KOR' | 'SALES_VAT' | 'SALES_AMT_SUM', Numeric>>;

/** A line as the server sends it for a list: with what the statement needs of the head. */
interface StoredLine extends PrintedLine {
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
export async function printShipment(head: PrintedHead, lines: readonly PrintedLine[], page: PrintTools): Promise<void> {
  if (!lines[0]?.ITM_LINE_NO) return page.messageBox.show('출력할 데이터가 없습니다.');
  const date = head.salesDate.replaceAll('-', '');
  await printStatement(
    shipmentStatement({ number: head.salesNo, date, supplier: head.bizInfo.nm, customer: head.custInfo.nm }, lines),
    page,
  );
}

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
    const shipment = { number: head.SALES_NO, date: head.SALES_DT, supplier, customer: head.CUST_NM };
    await printStatement(shipmentStatement(shipment, lines), list);
  }
}

/** Lines without a number don't exist yet. */
export function shipmentStatement(
  head: Pick<Statement, 'number' | 'date' | 'supplier' | 'customer'>,
  lines: readonly PrintedLine[],
): Statement {
  const printed = lines.filter((line) => line.ITM_LINE_NO);
  const total = (field: keyof PrintedLine): string => figure(printed.reduce((sum, line) => sum + numberOf(line[field]), 0));
  return {
    ...head,
    items: printed.map((line) => ({
      name: line.ITM_NM,
      quantity: figure(line.SALES_QTY),
      price: figure(line.SALES_UC),
      amount: figure(line.SALES_AMT_KOR),
    })),
    totals: [
      ['총매출액', total('SALES_AMT_SUM')],
      ['총 수 량', total('SALES_QTY')],
    ],
    taxes: [
      ['과세품목', total('SALES_AMT_KOR')],
      ['면세품목', '0'],
      ['부 가 세', total('SALES_VAT')],
      ['합계금액', total('SALES_AMT_SUM')],
    ],
    foot: ['    서명                    (인)'],
  };
}

const format = new Intl.NumberFormat('en-US', { maximumFractionDigits: 3, signDisplay: 'negative' });

const figure = (value: unknown): string => format.format(numberOf(value));
