import { check, confirm, exclude } from '../../engine/delete-flow';
import type { DocumentKind, Numeric } from '../../engine/document-kind';
import { LineAmounts } from '../../engine/line-amounts';
import type { QuantityCheck } from '../../engine/quantity-check';
import { type Answer, notNumbered } from '../../engine/reply-table';
import type { DocumentDeclaration, HeadField, LineColumn } from './document-declaration';
import {
  type PricedLine,
  amountColumns,
  dueDateColumn,
  inspectionColumn,
  itemColumns,
  itemPrices,
  notInspected,
  pickedItem,
  projectColumn,
  rowColumns,
  scannedItem,
  vatIncludeColumn,
} from './line-columns';
import { storedQuantityAllows } from './quantity-checks';
import { type TradeFields, emptyHeadOf, headOfRow, headRowsOf, newLineOf, rowOfHead, stateOf, tradeKind } from './trade-document';
import type { TradeHead, TradeHeadCopy, TradeHeadRow, TradeSide } from './trade-head';
import { tradeDefaults } from './user-defaults';

/**
 * Goods that are agreed on with a partner and move later: orders of customers, and orders to suppliers. They are one kind of
 * document in two sets of names. `Name` begins the server's fields ("SO" of "SO_NO"); `State` tells states apart ("CLS" of
 * "SO_CLS_ST").
 */
export interface OrderNames<Name extends string, State extends string> {
  number: { head: NoInfer<`${Lowercase<Name>}No`>; field: `${Name}_NO` };
  date: { head: NoInfer<`${Lowercase<Name>}Date`>; field: NoInfer<`${Name}_DT`> };
  amounts: {
    quantity: NoInfer<`${Name}_QTY`>;
    price: NoInfer<`${Name}_UC`>;
    amount: NoInfer<`${Name}_AMT`>;
    amountKor: NoInfer<`${Name}_AMT_KOR`>;
    vat: NoInfer<`${Name}_VAT`>;
    sum: NoInfer<`${Name}_AMT_SUM`>;
  };
  /** How far the order has come, in the order in which the server looks. New orders have the first code of each. */
  states: readonly OrderState<Name, State>[];
}

export interface OrderState<Name extends string = string, State extends string = string> {
  /** With "Nm" or "_NM" behind it: its name. */
  head: NoInfer<StateMember<Name, State>>;
  field: `${NoInfer<Name>}_${State}_ST`;
  label: string;
  names: Readonly<Record<string, string>>;
}

type StateMember<Name extends string, State extends string> = `${Lowercase<Name>}${Capitalize<Lowercase<State>>}St`;

/** The head as the pages hold it. */
export type OrderHead<Name extends string = string, State extends string = string> = TradeHead & {
  /** Made from an estimate, or from purchase requests. */
  isEstYn?: boolean;
  isPoReqYn?: boolean;
  /** Later documents depend on it. */
  isAfterRefYn?: boolean;
} & Record<`${Lowercase<Name>}${'No' | 'Date'}` | `${StateMember<Name, State>}${'' | 'Nm'}`, string>;

/** One order as the lists get it. */
export type OrderRow<Name extends string = string, State extends string = string> = TradeHeadRow & {
  MEMO: string;
  EST_NO?: string;
  /** Not empty: the order was made from purchase requests. */
  PO_REQ_YN?: string;
  /** "1" when a sales document, an inspection or an export shipment refers to the order. */
  SO_SALES_YN?: string;
  SO_R1_YN?: string;
  SO_R4_YN?: string;
  SO_RS_YN?: string;
  /** Anything but "1": production has taken the order over. */
  H_PE_ST?: string;
} & Record<`${Name}_${'NO' | 'DT'}` | `${Name}_${State}_ST${'' | '_NM'}`, string>;

/** One line: the row of the grid, and with the head's copies the record that is saved. */
export type OrderLine<Name extends string = string, State extends string = string> = PricedLine &
  Partial<TradeHeadCopy> & {
    QC_YN: string;
    QC_YN_NM: string;
    ETC: string | null;
    MEMO?: string;
    /** "1": an inspection refers to the line. */
    QC_REF_YN?: string;
    /** "1": a later document has taken over the quantity of a sales order's line. */
    QTY_REF_YN?: string;
    /** Not empty: a receipt has taken from a purchase order's line. */
    PUR_YN?: string;
  } & Record<`${Name}_${'QTY' | 'UC' | 'AMT' | 'AMT_KOR' | 'VAT' | 'AMT_SUM'}`, Numeric> &
  Partial<Record<`${Name}_${'NO' | 'DT'}` | `${Name}_${State}_ST`, Numeric>>;

export interface OrderDeclaration<Name extends string, State extends string> {
  side: TradeSide;
  /** What the order is called, as "수주" in "수주번호". */
  word: string;
  names: OrderNames<Name, State>;
  paths: DocumentKind<OrderHead, OrderLine>['paths'];
  /** The number of the code with which the refusals of a changed head begin. */
  headCodes: 1 | 2;
  locked(head: OrderHead<Name, State>): boolean;
  /** What the head must know of an existing order, besides its states. */
  dependence(row: OrderRow<Name, State>): Pick<OrderHead, 'isEstYn' | 'isPoReqYn' | 'isAfterRefYn'>;
  /** Whether an open order is settled but for the numbers and due dates of its lines. */
  isSettled?(head: OrderHead<Name, State>): boolean;
  /** Fields of the head that are locked otherwise than the order. */
  locks?: Partial<Record<'date' | 'custInfo' | 'vatType', Lock<OrderHead<Name, State>>>>;
  /** Whether a cell can be changed, besides the order being open and the line having an item. Those that aren't named always can. */
  free: Partial<Record<FreeCell, (line: OrderLine<Name, State>, head: OrderHead<Name, State>) => boolean>>;
  /** Said after lines were deleted, where the kind has its own words. */
  deleted?: string;
  /** The setting without which the company inspects none of these goods. */
  inspections: 'SO_QC_YN' | 'PO_QC_YN';
}

type Lock<Head> = Pick<HeadField<Head>, 'locked' | 'greyed'>;
/** "price" stands for price and amounts. */
type FreeCell = 'ITM_NM' | 'VAT_INCLUDE_ST_NM' | 'QC_YN_NM' | 'price' | 'PJT_NM' | 'DUE_DT';

/** What an existing order does its own way. */
interface EditRules<Name extends string> {
  /** Asked when the quantity of a saved line changes. */
  quantity: QuantityCheck;
  /** The box for refusals, where it isn't the app's own. */
  refusals?: 'systemAlert';
  /** The column in view after a price: the quantity unless said. */
  afterPrice?: `${Name}_UC`;
}

type Page<Name extends string, State extends string, Row> = Omit<
  DocumentDeclaration<OrderHead<Name, State>, OrderLine<Name, State>, Row>,
  'title'
>;

/** The document pages of a kind, but for their titles. */
export interface TradeOrder<Name extends string = string, State extends string = string> {
  declared: OrderDeclaration<Name, State>;
  fields: TradeFields;
  kind: DocumentKind<OrderHead<Name, State>, OrderLine<Name, State>>;
  entry: Page<Name, State, void>;
  edit(rules: EditRules<Name>): Page<Name, State, OrderRow<Name, State>>;
  inquiry: Pick<Page<Name, State, OrderRow<Name, State>>, 'kind' | 'open' | 'head' | 'columns'>;
}

type Declared = OrderDeclaration<string, string>;
type Column = LineColumn<OrderHead, OrderLine>;

export function tradeOrder<Name extends string, State extends string>(declared: OrderDeclaration<Name, State>): TradeOrder<Name, State>;
export function tradeOrder(declared: Declared): TradeOrder {
  const { side, word, names, dependence } = declared;
  const { number, date } = names;
  const fields = fieldsOf(declared);
  const kind = kindOf(declared);
  const amounts = new LineAmounts<OrderLine>(names.amounts);
  const prices = itemPrices(side, side === 'sales' ? 'OUT' : 'IN');

  const page = {
    kind,
    head: headOf(declared),
    headMissing: `${word}정보를 등록하시기 바랍니다.`,
    quantity: names.amounts.quantity,
    reprice: (line, head) => amounts.fromPrice(line, head.vatType),
    isSettled: declared.isSettled,
    deletion: () => [check, exclude('untick'), confirm],
    deleted: declared.deleted,
    barcode: { params: prices, line: (item, head) => scannedItem(item, names.amounts, amounts, head.vatType) },
  } satisfies Partial<Page<string, string, never>>;
  const fromRow = (row: OrderRow): OrderHead => ({ ...kind.emptyHead, ...headOfRow(fields, row), ...dependence(row) });
  const columns = (rules?: ColumnRules): Column[] => columnsOf(declared, amounts, prices, rules);

  return {
    declared,
    fields,
    kind,
    entry: {
      ...page,
      columns: columns(),
      open: (_row, common) => ({ ...kind.emptyHead, ...tradeDefaults(side), [date.head]: common.getToday() }),
    },
    edit: ({ quantity, refusals, afterPrice }) => ({
      ...page,
      refusals,
      columns: columns({
        quantity: storedQuantityAllows(quantity, (head: OrderHead) => ({ [number.field]: head[number.head] })),
        vatInclude: (_line, head) => head.vatType === '1',
        afterPrice,
      }),
      open: fromRow,
      handBack: (head) => ({
        [date.field]: head[date.head].replaceAll('-', ''),
        CUST_CD: head.custInfo.cd,
        CUST_NM: head.custInfo.nm,
        ...rowOfHead(fields, head),
      }),
    }),
    inquiry: { kind, head: page.head, columns: columns(), open: fromRow },
  };
}

const fieldsOf = ({ word, names }: Declared): TradeFields => ({ word, ...names, remarks: { head: 'MEMO', line: 'ETC' } });

function kindOf(declared: Declared): DocumentKind<OrderHead, OrderLine> {
  const { word, names, paths, locked, headCodes } = declared;
  const fields = fieldsOf(declared);

  // Whatever is no longer as it was at first keeps everybody's hands off.
  const refusals = (act: string): Answer<OrderHead>[] => [
    ...names.states.flatMap((state) =>
      Object.entries(state.names)
        .slice(1)
        .map(([code, name]) => ({ text: `${word}${name} 되어 ${act} 할 수 없습니다.`, then: { lock: stateOf(state, code) } })),
    ),
    { text: `다른 사용자가 해당 ${word}번호를 삭제 하였습니다.`, then: 'gone' },
  ];

  return {
    ...tradeKind<OrderHead, OrderLine>(fields),
    paths,
    emptyHead: { ...emptyHeadOf(fields) },
    newLine: () => ({ ...newLineOf(fields), ...notInspected, ETC: null }),
    locked,
    lineComplete: (line) => !!line.ITM_NM,
    replies: {
      line: coded(1, [
        { text: notNumbered, then: 'clearItem' },
        ...refusals('수정'),
        { text: `다른 사용자가 해당 ${word}라인을 삭제 하였습니다.`, then: 'removeLine' },
      ]),
      head: coded(headCodes, refusals('수정')),
      barcode: coded(1, [{ text: notNumbered, then: 'none' }, ...refusals('수정')]),
      deleteCheck: coded(1, refusals('삭제')),
    },
  };
}

/** The server numbers its answers: "ERR_01", "ERR_02", … */
const coded = (first: number, answers: readonly Answer<OrderHead>[]): Record<string, Answer<OrderHead>> =>
  Object.fromEntries(answers.map((answer, at) => [`ERR_0${first + at}`, answer]));

/** With a number, the business unit stands. */
function headOf(declared: Declared): DocumentDeclaration<OrderHead, OrderLine>['head'] {
  const { side, names, locked, isSettled, locks = {} } = declared;
  const lock: Lock<OrderHead> = { locked: (head) => locked(head) || !!isSettled?.(head) };
  return headRowsOf<OrderHead>(fieldsOf(declared), side, {
    bizInfo: { locked: (head) => head[names.number.head] !== '' },
    date: { ...lock, ...locks.date },
    custInfo: { ...lock, ...locks.custInfo },
    picInfo: lock,
    ucInfo: lock,
    vatType: { ...lock, ...locks.vatType },
    etc1: lock,
  });
}

interface ColumnRules {
  quantity?: NonNullable<Column['keypad']>['accepts'];
  /** Whether 별도/포함 may be chosen, besides the line allowing it. */
  vatInclude?: Column['editable'];
  afterPrice?: `${string}_UC`;
}

function columnsOf(
  { names, isSettled, free, inspections }: Declared,
  amounts: LineAmounts<OrderLine>,
  prices: ReturnType<typeof itemPrices>,
  { quantity, vatInclude, afterPrice }: ColumnRules = {},
): Column[] {
  const isFree = (cell: FreeCell) => (line: OrderLine, head: OrderHead) => free[cell]?.(line, head) ?? true;
  const unsettled = (cell?: FreeCell) => (line: OrderLine, head: OrderHead) => !isSettled?.(head) && (!cell || isFree(cell)(line, head));
  const [project, vat] = [unsettled('PJT_NM'), unsettled('VAT_INCLUDE_ST_NM')];
  return [
    ...rowColumns,
    ...itemColumns<OrderHead, OrderLine>({
      usable: unsettled('ITM_NM'),
      search: async ({ gridhelper, head }) => {
        const item = await gridhelper.SetItemUcDialog(prices(head()));
        return item && pickedItem(item, names.amounts);
      },
    }),
    vatIncludeColumn(amounts, (line, head) => !!line.ITM_CD && vat(line, head) && (vatInclude?.(line, head) ?? true)),
    inspectionColumn(inspections, unsettled('QC_YN_NM')),
    ...amountColumns<OrderHead, OrderLine>({
      fields: names.amounts,
      amounts,
      next: 'PJT_NM',
      accepts: quantity,
      usable: isFree('price'),
      afterPrice,
    }),
    { ...projectColumn, usable: (line, head) => project(line, head) && projectColumn.usable!(line, head) },
    { ...dueDateColumn, usable: isFree('DUE_DT') },
    { field: 'ETC', header: '비고2', editable: (line, head) => !!line.ITM_CD && unsettled()(line, head) },
  ];
}
