/*
 * Turns one declaration of names, words and rules into the entry, edit and inquiry pages of a
 * trade document that moves stock. The document kind, the amount calculator and the month rules
 * are built once and shared by the three pages, so they lock, price and refuse alike. Opening a
 * page fills a head from the user's defaults or from a list row; the columns then read that head
 * to price lines, check stock and choose warehouses. Refusals come back as codes, which the kind's
 * replies translate into changes of the head or line, and its lock rule reads the same head
 * fields.
 */
import { check, confirm, exclude } from '../../engine/delete-flow';
import type { DocumentKind } from '../../engine/document-kind';
import { LineAmounts } from '../../engine/line-amounts';
import type { QuantityCheck } from '../../engine/quantity-check';
import { type Answer, type Consequence, notNumbered } from '../../engine/reply-table';
import type { CommonService } from '../../services/common-service';
import type { StockDirection } from '../../services/stock-check-service';
import type { DocumentDeclaration, HeadDeclaration, LineColumn } from './document-declaration';
import { type Picked, notPicked } from './head-fields';
import {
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
import {
  locationColumn,
  locationField,
  lotColumn,
  noPlace,
  stockAllows,
  storageColumn,
  storageDefaults,
  storageField,
  withoutShortLines,
} from './stock-columns';
import { type StockMonths, stockMonths } from './stock-months';
import type { Source, StockTradeHead, StockTradeLine, StockTradeNames, StockTradeRow } from './stock-trade-fields';
import {
  type TradeFields,
  type TradeState,
  emptyHeadOf,
  headOfRow,
  headRowsOf,
  newLineOf,
  rowOfHead,
  stateOf,
  tradeKind,
} from './trade-document';
import type { TradeSide } from './trade-head';
import { tradeDefaults, userStorage } from './user-defaults';

export interface StockTradeDeclaration<Name extends string, Short extends string> {
  /** Whose prices and defaults the document has. */
  side: TradeSide;
  /** Which way the goods go. */
  direction: StockDirection;
  /**
   * Each thing has two names, one in the page's head and one in the server's record. With
   * "SALES_RTN" and "RTN", the number is salesRtnNo and SALES_RTN_NO, the state rtnSlipSt and
   * RTN_SLIP_ST, and the quantity RTN_QTY.
   */
  names: StockTradeNames<Name, Short>;
  /** What the document is called, as "출고" in "출고번호", and its second state. */
  words: { act: string; confirmed: string };
  paths: DocumentKind<StockTradeHead, StockTradeLine>['paths'];
  /** A line with one of these has the item and the project of the document that it came from. */
  sources: readonly Source[];
  /** Whether a later document holds the line: of what it agreed on, only the quantity can still change. */
  isHeld?(line: StockTradeLine<Name, Short>): boolean;
  /** The setting without which the company inspects nothing. Absent: neither does the kind. */
  inspections?: 'RTN_QC_YN';
  /** Whether a due date can be entered. It is always shown where documents are only read. */
  hasDueDate: boolean;
}

/** What an existing document does its own way. */
interface EditRules<Line> {
  /** Asked before the stock, when the quantity of a saved line changes. */
  quantity: QuantityCheck;
  /** Whether 별도/포함 may be chosen, besides the line having an item and the head being taxed. */
  vatInclude?(line: Line): boolean;
  /** The column in view after a price: the quantity unless said. */
  afterPrice?: keyof Line & string;
}

type Page<Name extends string, Short extends string, Row> = Omit<
  DocumentDeclaration<StockTradeHead<Name, Short>, StockTradeLine<Name, Short>, Row>,
  'title'
>;

/** The document pages of a kind, but for their titles. */
export interface StockTrade<Name extends string = string, Short extends string = string> {
  declared: StockTradeDeclaration<Name, Short>;
  fields: TradeFields;
  kind: DocumentKind<StockTradeHead<Name, Short>, StockTradeLine<Name, Short>>;
  entry: Page<Name, Short, void>;
  /**
   * A function, where entry is a finished page, because the rules for changing saved lines differ
   * by document.
   */
  edit(rules: EditRules<StockTradeLine<Name, Short>>): Page<Name, Short, StockTradeRow<Name, Short>>;
  inquiry: Pick<Page<Name, Short, StockTradeRow<Name, Short>>, 'kind' | 'open' | 'head' | 'columns'>;
}

type Declared = StockTradeDeclaration<string, string>;
type Column = LineColumn<StockTradeHead, StockTradeLine>;

/**
 * Callers keep their literal names in the result's type, while the body below works with plain
 * strings, since its keys are computed at run time.
 */
export function stockTrade<Name extends string, Short extends string>(
  declared: StockTradeDeclaration<Name, Short>,
): StockTrade<Name, Short>;
export function stockTrade(declared: Declared): StockTrade {
  const { side, direction, names } = declared;
  const { number, date } = names;
  const fields = fieldsOf(declared);
  const quantity = names.amounts.quantity;
  const kind = kindOf(declared);
  const amounts = new LineAmounts<StockTradeLine>(names.amounts);
  const months = stockMonths<StockTradeHead>(date.head);
  // Returns too start from the warehouse of their side, whichever way the goods go.
  const storage = (): Picked => userStorage(side === 'sales' ? 'OUT' : 'IN');

  // The order of the spreads matters: the row's values replace the empty ones, and the user's
  // warehouse then replaces the unpicked one. Edit and inquiry both open through here.
  const fromRow = (row: StockTradeRow, common: CommonService): StockTradeHead =>
    months.lock({ ...kind.emptyHead, ...headOfRow(fields, row), storageInfo: storage() }, common);
  const page = {
    kind,
    ...headFormOf(declared, kind, months),
    quantity,
    backToQuantity: true,
    reprice: (line, head) => amounts.fromPrice(line, head.vatType),
    deletion: (sheet) => [confirm, check, withoutShortLines(sheet, direction, quantity), exclude('untick')],
    barcode: {
      params: itemPrices(side, direction),
      // A scanned item has no line yet, so stock is looked up in the head's warehouse. The line
      // built below starts from the head's storage defaults too.
      stock: ({ bizInfo, storageInfo }) => ({
        BIZ_CD: bizInfo.cd,
        STORAGE_CD: storageInfo.cd,
        STORAGE_NM: storageInfo.nm,
        IN_OUT: direction,
      }),
      line: (item, head) => ({ ...scannedItem(item, names.amounts, amounts, head.vatType), ...storageDefaults(head) }),
    },
  } satisfies Partial<Page<string, string, never>>;
  // Without rules, as on the entry page, a quantity is checked against stock only, and the VAT
  // choice needs no more than an item.
  const columns = (rules?: ColumnRules): Column[] => columnsOf(declared, amounts, months, rules);

  return {
    declared,
    fields,
    kind,
    entry: {
      ...page,
      columns: columns(),
      // The number stays "" from the empty head, which keeps unit, date, partner and tax type open
      // until the document has one.
      open: (_row, common) => ({ ...kind.emptyHead, ...tradeDefaults(side), [date.head]: common.getToday(), storageInfo: storage() }),
    },
    // Inside this function, check is the quantity rule and hides the imported deletion step of the
    // same name; page.deletion still uses the imported one.
    edit: ({ quantity: check, vatInclude, afterPrice }) => ({
      ...page,
      columns: columns({
        quantity: storedQuantityAllows(check, (head: StockTradeHead) => ({ [number.field]: head[number.head] })),
        // Any tax type but "1" forbids the choice before the document's own rule is asked. Without
        // such a rule, "1" is enough here, and columnsOf adds that the line needs an item.
        vatInclude: (line, head) => head.vatType === '1' && (vatInclude?.(line) ?? true),
        afterPrice,
      }),
      open: fromRow,
      // Takes the warehouse of the first line; with no lines, code and name become "". The
      // location is cleared along with it, so none is left from another warehouse.
      fromLines: ([first]) => ({ storageInfo: { cd: first?.STORAGE_CD ?? '', nm: first?.STORAGE_NM ?? '' }, lctInfo: notPicked }),
      handBack: (head) => rowOfHead(fields, head),
    }),
    inquiry: { kind, head: page.head, columns: columns({ isRead: true }), open: fromRow },
  };
}

/**
 * Whole-number keys are listed in ascending order, so the first state is "0" wherever it is looked
 * up, and new heads and lines begin unconfirmed.
 */
const fieldsOf = ({ names, words }: Declared): TradeFields => ({
  word: words.act,
  number: names.number,
  date: names.date,
  states: [{ ...names.state, label: '전표처리', names: { 0: '미확정', 1: words.confirmed, 2: '회계처리' } }],
  remarks: { head: 'ETC1', line: 'ETC2' },
  amounts: names.amounts,
});

function kindOf(declared: Declared): DocumentKind<StockTradeHead, StockTradeLine> {
  const { names, words, paths, inspections } = declared;
  const fields = fieldsOf(declared);
  // fieldsOf gives exactly one state, which the cast tells the compiler.
  const [slip] = fields.states as [TradeState];

  // Sets the flag that locked reads below, so a refusal for a closed month also locks the fields
  // that depend on it.
  const closed: Consequence<StockTradeHead> = { lock: { isCloseYn: true } };
  // The head takes over the state that caused the refusal. Code "2" with "수정" says "회계처리 되어 수정 할 수
  // 없습니다." and sets the state to "2" with its name, after which locked answers true.
  const refused = (code: '1' | '2', act: string): Answer<StockTradeHead> => ({
    text: `${slip.names[code]} 되어 ${act} 할 수 없습니다.`,
    then: { lock: stateOf(slip, code) },
  });
  const gone: Answer<StockTradeHead> = { text: `다른 사용자가 해당 ${words.act}번호를 삭제 하였습니다.`, then: 'gone' };
  // These codes hold for saving only. The deletion check numbers its refusals differently: there
  // ERR_03 means state "2", here state "1", so the two tables can't be merged. For a closed month,
  // an unnumbered document has its date undone.
  const locks = {
    ERR_01: { text: '재고마감 되어 수정 할 수 없습니다.', then: closed, unnumbered: { undo: names.date.head } },
    ERR_03: refused('1', '수정'),
    ERR_04: refused('2', '수정'),
    ERR_05: gone,
  } satisfies Record<string, Answer<StockTradeHead>>;

  return {
    ...tradeKind<StockTradeHead, StockTradeLine>(fields),
    paths,
    emptyHead: { ...emptyHeadOf(fields), storageInfo: notPicked, lctInfo: notPicked, isCloseYn: false },
    // Where the kind has no inspections, that spread adds nothing. newLineOf sets ETC2 to null as
    // well, but under a computed key that its type doesn't show.
    newLine: () => ({ ...newLineOf(fields), ...noPlace, ...(inspections && notInspected), ETC2: null }),
    locked: (head) => head.isCloseYn || head[names.state.head] === '1' || head[names.state.head] === '2',
    // Asks for names, not codes: a line with an item but no warehouse name is still incomplete.
    lineComplete: (line) => !!(line.ITM_NM && line.STORAGE_NM),
    replies: {
      line: {
        ...locks,
        ERR_02: { text: notNumbered, then: 'clearItem' },
        ERR_06: { text: `다른 사용자가 해당 ${words.act}라인을 삭제 하였습니다.`, then: 'removeLine' },
      },
      head: locks,
      barcode: { ...locks, ERR_02: { text: notNumbered, then: 'none' } },
      deleteCheck: {
        ERR_01: { text: '재고마감 되어 삭제 할 수 없습니다.', then: closed },
        ERR_02: refused('1', '삭제'),
        ERR_03: refused('2', '삭제'),
        ERR_04: gone,
      },
    },
  };
}

/** The head's own fields, and below them what new lines take. With a number, unit, date, partner and tax type are settled. */
function headFormOf(
  declared: Declared,
  { locked }: DocumentKind<StockTradeHead, StockTradeLine>,
  months: StockMonths<StockTradeHead>,
): HeadDeclaration<StockTradeHead> {
  const { side, names, words } = declared;
  // Looks at the number alone, while person in charge, price type and remark follow locked. A
  // numbered head in state "0" therefore keeps its unit and date fixed but still accepts a new
  // remark.
  const settled = { locked: (head: StockTradeHead): boolean => head[names.number.head] !== '' };
  // A new unit clears warehouse and location, which were picked within the old one. The month
  // rules add only an accepts, so they leave the locks as set.
  return {
    head: headRowsOf<StockTradeHead>(fieldsOf(declared), side, {
      bizInfo: { ...settled, ...months.unit, follow: () => ({ storageInfo: notPicked, lctInfo: notPicked }) },
      date: { ...settled, ...months.date },
      custInfo: settled,
      picInfo: { locked },
      ucInfo: { locked },
      vatType: settled,
      etc1: { locked },
    }),
    headMissing: `${words.act}정보를 등록하시기 바랍니다.`,
    lineDefaults: {
      fields: [
        [
          { ...storageField, locked },
          { ...locationField, locked },
        ],
      ],
      missing: '품목정보를 등록하시기 바랍니다.',
    },
  };
}

interface ColumnRules extends Pick<EditRules<StockTradeLine>, 'afterPrice'> {
  quantity?: NonNullable<Column['keypad']>['accepts'];
  vatInclude?: Column['editable'];
  /** The lines are only read: no warehouse has to be entered, and the due date is there whoever enters it. */
  isRead?: boolean;
}

function columnsOf(
  declared: Declared,
  amounts: LineAmounts<StockTradeLine>,
  months: StockMonths<StockTradeHead>,
  { quantity: accepts, vatInclude, afterPrice, isRead = false }: ColumnRules = {},
): Column[] {
  const { side, direction, names, sources, isHeld, inspections } = declared;
  const { quantity } = names.amounts;
  // A kind that doesn't declare isHeld has only free lines.
  const isFree = (line: StockTradeLine): boolean => !isHeld?.(line);
  // Null, undefined and "" all count as no source.
  const hasSource = (line: StockTradeLine): boolean => sources.some((source) => line[source]);
  // Adds the held check to a column's own rule, which is asked only for free lines; a column
  // without a rule is then usable.
  const unlessHeld = (column: Column): Column => ({
    ...column,
    usable: (line, head) => isFree(line) && (column.usable?.(line, head) ?? true),
  });
  const stockAccepts = stockAllows(direction, quantity);
  return [
    ...rowColumns,
    ...itemColumns<StockTradeHead, StockTradeLine>({
      // Serial numbers and a source document both belong to the present item, so either one blocks
      // its replacement. A SERIAL_QTY of "0" or null leaves the item open, "3" doesn't.
      usable: (line) => isFree(line) && !Number(line.SERIAL_QTY ?? 0) && !hasSource(line),
      search: async (page, line) => {
        // Comes before the dialog, so nobody picks an item for a closed month; isOpen has already
        // warned.
        if (!months.isOpen(page)) return undefined;
        const head = page.head();
        const item = await page.gridhelper.SetItemUcDialog(itemPrices(side, direction)(head));
        if (!item) return undefined;
        const picked = pickedItem<StockTradeLine>(item, names.amounts);
        // Only a line without a number takes the head's storage defaults. A saved line keeps its
        // own warehouse when its item changes, as spreading false adds nothing.
        return { ...picked, LOT_YN: String(item['LOT_YN'] ?? ''), ...(!line.ITM_LINE_NO && storageDefaults(head)) };
      },
    }),
    vatIncludeColumn(amounts, (line, head) => !!line.ITM_CD && (vatInclude?.(line, head) ?? true)),
    ...(inspections ? [inspectionColumn<StockTradeHead, StockTradeLine>(inspections, isFree)] : []),
    ...amountColumns<StockTradeHead, StockTradeLine>({
      fields: names.amounts,
      amounts,
      next: 'STORAGE_NM',
      // The document's own rule goes first, and its refusal ends the check before stock is asked.
      // Without a rule, stock alone decides.
      accepts: async (page, line, entered) => (!accepts || (await accepts(page, line, entered))) && stockAccepts(page, line, entered),
      usable: isFree,
      afterPrice,
    }),
    unlessHeld({ ...storageColumn(direction, quantity), required: !isRead }),
    unlessHeld(locationColumn),
    unlessHeld({ ...projectColumn, usable: (line, head) => !hasSource(line) && projectColumn.usable!(line, head) }),
    unlessHeld(lotColumn(direction, quantity, (head) => head[names.date.head])),
    ...(isRead || declared.hasDueDate ? [unlessHeld(dueDateColumn)] : []),
    { field: 'ETC2', header: '비고2', editable: (line) => !!line.ITM_CD },
  ];
}
