import type { PrintElement } from '../../device/receipt-layout';
import { ReceiptPrinter } from '../../device/receipt-printer';
import { systemAlert } from '../../device/system-alert';
import type { DocumentLine, Numeric } from '../../engine/document-kind';
import type { GoodsTradeNames } from '../../families/trade/goods-trade-fields';
import { numberOf } from '../../services/amount-calc';
import { appSettings } from '../../services/app-settings';
import { type CommonService, right } from '../../services/common-service';
import { EnvSettings } from '../../services/env-settings';
import type { MessageBox } from '../../services/message-box';
import { UserSession } from '../../services/user-session';

/** The 거래명세서 that a customer gets with the goods. Every figure comes as the text that is printed. */
export interface Statement {
  /** yyyymmdd */
  date: string;
  number: string;
  supplier: string;
  customer: string;
  items: readonly { name: string; quantity: string; price: string; amount: string }[];
  totals: readonly Total[];
  taxes: readonly Total[];
  foot: readonly string[];
}

/** A label eight columns wide, and its figure. */
export type Total = readonly [label: string, figure: string];

export interface PrintTools {
  common: CommonService;
  messageBox: MessageBox;
}

const ROW = 30;
const GAP = 10;

export const isReceiptPrintCustomer = (): boolean => appSettings.RECEIPT_PRINT_BUSNPERS_NO_LIST.includes(UserSession.MEMB_BUSNPERS_NO);

type Amounts = GoodsTradeNames['amounts'];

/** What is printed of a line, under the names of its kind. */
export type PrintedLine = Pick<DocumentLine, 'ITM_LINE_NO' | 'ITM_NM'> & Partial<Record<Amounts[keyof Amounts], Numeric>>;

/** What is printed of the head, as the pages of its kind hold it. */
export type PrintedHead = Record<'bizInfo' | 'custInfo', { nm: string }> & Record<GoodsTradeNames['number' | 'date']['head'], string>;

/** What a statement says of its lines. Those without a number don't exist yet. `sign`: -1 where the goods come back. */
export function printedGoods(
  lines: readonly PrintedLine[],
  { quantity, price, amountKor, vat, sum }: Amounts,
  { format }: Intl.NumberFormat,
  sign: 1 | -1 = 1,
): Pick<Statement, 'items' | 'taxes'> & { quantity: string; sum: string } {
  const printed = lines.filter((line) => line.ITM_LINE_NO);
  const total = (field: Amounts[keyof Amounts]) => format(sign * printed.reduce((total, line) => total + numberOf(line[field]), 0));
  return {
    items: printed.map((line) => ({
      name: line.ITM_NM,
      quantity: format(sign * numberOf(line[quantity])),
      price: format(numberOf(line[price])),
      amount: format(sign * numberOf(line[amountKor])),
    })),
    quantity: total(quantity),
    sum: total(sum),
    taxes: [
      ['과세품목', total(amountKor)],
      ['면세품목', '0'],
      ['부 가 세', total(vat)],
      ['합계금액', total(sum)],
    ],
  };
}

/** The document on an entry page. */
export async function printEntered(lines: readonly PrintedLine[], page: PrintTools, statement: () => Statement): Promise<void> {
  if (lines[0]?.ITM_LINE_NO) await printStatement(statement(), page);
  else await page.messageBox.show('출력할 데이터가 없습니다.');
}

/** A printer that fails is told, and that is all: what is printed has long been saved. */
export async function printStatement(statement: Statement, { common, messageBox }: PrintTools): Promise<void> {
  messageBox.showLoading(messageBox.loadType.PROCESS);
  const { failure } = await ReceiptPrinter.send(statementElements(statement, common));
  messageBox.closeLoading();
  if (failure) systemAlert(failure);
}

/** For paper of 32 columns. */
export function statementElements(statement: Statement, common: CommonService): PrintElement[] {
  const { supplier, customer, items, totals, taxes, foot } = statement;
  const user = EnvSettings.USER_DEFAULT;
  const itemsEnd = 400 + 2 * ROW * items.length;
  const totalsEnd = itemsEnd + GAP + ROW * totals.length;
  const taxesEnd = totalsEnd + GAP + ROW * taxes.length;
  return [
    { type: 'page', height: taxesEnd + 110 },
    { type: 'text', text: '   거래명세서', fontWidth: 2, fontHeight: 2 },
    { type: 'dot', n: 20 },
    row(dateLine(statement, common)),
    ...rule(85),
    row(`사업번호 : ${user.BUSNPLC_REGS_NO ?? ''}`),
    row(`공 급 자 : ${supplier}`),
    row(`대 표 자 : ${user.REPSTV_NM ?? ''}`),
    row(user.BUSNPLC_ADDR ?? ''),
    row(`전화: ${user.BUSNPLC_NO ?? ''}`),
    row(`사원: ${user.DEPT_EMP_NM ?? ''}`),
    ...rule(310),
    { type: 'text', text: customer, fontWidth: 2, fontHeight: 4 },
    ...rule(385),
    ...items.flatMap(({ name, quantity, price, amount }) => [
      row(name),
      row(`${quantity.padStart(8)} * ${price.padStart(8)} = ${amount.padStart(10)}`),
    ]),
    ...rule(itemsEnd),
    ...totals.map(totalText).map(row),
    ...rule(totalsEnd),
    ...taxes.map(totalText).map(row),
    { type: 'dot', n: GAP },
    ...rule(taxesEnd),
    ...foot.map(row),
  ];
}

function dateLine({ date, number }: Statement, common: CommonService): string {
  const day = [date.slice(2, 4), date.slice(4, 6), date.slice(6)].join('.') + common.getDayOfWeek(date);
  return `${day}  ${right(number, 3)}-${common.getHhMm()}   외상매출`;
}

const row = (text: string): PrintElement => ({ type: 'text', text: `${text}\n` });

const rule = (y: number): PrintElement[] => [
  { type: 'line', x: 0, y },
  { type: 'dot', n: GAP },
];

export const totalText = ([label, figure]: Total): string => `${label} : ${figure.padStart(21)}`;
