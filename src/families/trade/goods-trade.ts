import { check, confirm, exclude } from '../../engine/delete-flow';
import type { DocumentKind } from '../../engine/document-kind';
import { LineAmounts } from '../../engine/line-amounts';
import { type Consequence, type ReplyCodes, repliesOf } from '../../engine/reply-table';
import type { CommonService } from '../../services/common-service';
import type { StockDirection } from '../../services/stock-check-service';
import type { DocumentDeclaration, HeadDeclaration, LineColumn } from '../document/document-declaration';
import { type Picked, notPicked } from '../document/head-fields';
import { itemColumns, projectColumn, rowColumns } from '../document/line-columns';
import { type QuantityCheck, storedQuantityAllows } from '../document/quantity-checks';
import { userStorage } from '../document/user-defaults';
import { stockPlaces } from '../stock/stock-head';
import { type StockMonths, stockMonths } from '../stock/stock-months';
import { locationColumn, lotColumn, noPlace, stockAllows, storageColumn, storageDefaults, withoutShortLines } from './goods-trade-columns';
import type { Source, GoodsTradeHead, GoodsTradeLine, GoodsTradeNames, GoodsTradeRow } from './goods-trade-fields';
import {
  amountColumns,
  dueDateColumn,
  inspectionColumn,
  itemPrices,
  notInspected,
  pickedItem,
  scannedItem,
  vatIncludeColumn,
} from './trade-columns';
import { tradeDefaults } from './trade-defaults';
import type { TradeSide } from './trade-fields';
import { type FurtherFields, type TradeFields, newLineOf, stateLocks, tradeHead } from './trade-head';

export interface GoodsTradeDeclaration {
  /** Whose prices and defaults the document has. */
  side: TradeSide;
  /** Which way the goods go. */
  direction: StockDirection;
  names: GoodsTradeNames;
  /** What the head has besides. It is entered above the remark. */
  furtherFields?: FurtherFields<GoodsTradeHead>;
  /** What the document is called, as "출고" in "출고번호", and its second state. */
  words: { act: string; confirmed: string };
  paths: DocumentKind<GoodsTradeHead, GoodsTradeLine>['paths'];
  codes: ReplyCodes;
  /** A line with one of these has the item and the project of the document that it came from. */
  sources: readonly Source[];
  /** Whether a later document holds the line: of what it agreed on, only the quantity can still change. */
  isHeld?(line: GoodsTradeLine): boolean;
  /** The setting without which the company inspects nothing. Absent: neither does the kind. */
  inspections?: 'RTN_QC_YN';
  /** Whether a due date can be entered. It is always shown where documents are only read. */
  hasDueDate: boolean;
  /** What an existing document does its own way. */
  edit: EditRules;
}

interface EditRules {
  /** Asked before the stock when the quantity of a saved line changes, where the company wants it. New lines aren't asked about. */
  quantity: QuantityCheck;
  /** Whether 별도/포함 may be chosen, besides the line having an item and the head being taxed. */
  vatInclude?(line: GoodsTradeLine): boolean;
  /** What is in view after a price: the quantity unless said. */
  afterPrice?: 'price';
}

type Page<Row> = Omit<DocumentDeclaration<GoodsTradeHead, GoodsTradeLine, Row>, 'title'>;

/** The document pages of a kind, but for their titles. */
export interface GoodsTrade {
  declared: GoodsTradeDeclaration;
  fields: TradeFields;
  kind: DocumentKind<GoodsTradeHead, GoodsTradeLine>;
  entry: Page<void>;
  edit: Page<GoodsTradeRow>;
  inquiry: Pick<Page<GoodsTradeRow>, 'kind' | 'open' | 'head' | 'columns'>;
}

type Column = LineColumn<GoodsTradeHead, GoodsTradeLine>;

export function goodsTrade(declared: GoodsTradeDeclaration): GoodsTrade {
  const { side, direction, names, edit } = declared;
  const { number, date } = names;
  const fields = fieldsOf(declared);
  const quantity = names.amounts.quantity;
  const heads = tradeHead<GoodsTradeHead, GoodsTradeLine>(fields, declared.furtherFields);
  const kind = kindOf(declared, fields, heads);
  const amounts = new LineAmounts<GoodsTradeLine>(names.amounts);
  const months = stockMonths<GoodsTradeHead>(date.head);
  // Returns too start from the warehouse of their side, whichever way the goods go.
  const storage = (): Picked => userStorage(side === 'sales' ? 'OUT' : 'IN');

  const fromRow = (row: GoodsTradeRow, common: CommonService): GoodsTradeHead =>
    months.lock({ ...kind.emptyHead, ...heads.open(row), storageInfo: storage() }, common);
  const page = {
    kind,
    ...headFormOf(declared, heads, kind, months),
    quantity,
    backToQuantity: true,
    reprice: (line, head) => amounts.fromPrice(line, head.vatType),
    needs: (line) => (line.ITM_NM && !line.STORAGE_NM ? { message: '창고를 입력하세요.', field: 'STORAGE_NM', told: 'atOnce' } : undefined),
    deletion: (sheet) => [confirm, check, withoutShortLines(sheet, direction, quantity), exclude('untick')],
    barcode: {
      params: itemPrices(side, direction),
      stock: ({ bizInfo, storageInfo }) => ({
        BIZ_CD: bizInfo.cd,
        STORAGE_CD: storageInfo.cd,
        STORAGE_NM: storageInfo.nm,
        IN_OUT: direction,
      }),
      line: (item, head) => ({ ...scannedItem(item, names.amounts, amounts, head.vatType), ...storageDefaults(head) }),
    },
  } satisfies Partial<Page<never>>;
  const columns = (rules?: ColumnRules): Column[] => columnsOf(declared, amounts, months, rules);

  return {
    declared,
    fields,
    kind,
    entry: {
      ...page,
      columns: columns(),
      open: (_row, common) => ({ ...kind.emptyHead, ...tradeDefaults(side), [date.head]: common.getToday(), storageInfo: storage() }),
    },
    edit: {
      ...page,
      columns: columns({
        quantity: storedQuantityAllows(edit.quantity, (head: GoodsTradeHead) => ({ [number.field]: head[number.head] })),
        vatInclude: (line, head) => head.vatType === '1' && (edit.vatInclude?.(line) ?? true),
        afterPrice: edit.afterPrice,
      }),
      open: fromRow,
      fromLines: ([first]) => ({ storageInfo: { cd: first?.STORAGE_CD ?? '', nm: first?.STORAGE_NM ?? '' }, lctInfo: notPicked }),
      handBack: (head) => heads.handBack(head, ['bizInfo', date.head, 'custInfo']),
    },
    inquiry: { kind, head: page.head, columns: columns({ isRead: true }), open: fromRow },
  };
}

const fieldsOf = ({ side, names, words }: GoodsTradeDeclaration): TradeFields => ({
  side,
  word: words.act,
  number: names.number,
  date: names.date,
  states: [
    {
      ...names.state,
      label: '전표처리',
      names: { 0: '미확정', 1: words.confirmed, 2: '회계처리' },
      locks: { 1: 'confirmed', 2: 'posted' },
    },
  ],
  remarks: { head: 'ETC1', line: 'ETC2' },
  amounts: names.amounts,
});

type Heads = ReturnType<typeof tradeHead<GoodsTradeHead, GoodsTradeLine>>;

function kindOf(
  { names, words, paths, codes, inspections }: GoodsTradeDeclaration,
  fields: TradeFields,
  heads: Heads,
): DocumentKind<GoodsTradeHead, GoodsTradeLine> {
  const closed: Consequence<GoodsTradeHead> = { lock: { isCloseYn: true } };
  return {
    ...heads.kind,
    paths,
    emptyHead: { ...heads.emptyHead, storageInfo: notPicked, lctInfo: notPicked, isCloseYn: false },
    newLine: () => ({ ...newLineOf(fields), ...noPlace, ...(inspections && notInspected), ETC2: null }),
    locked: (head) => head.isCloseYn || head[names.state.head] === '1' || head[names.state.head] === '2',
    lineComplete: (line) => !!(line.ITM_NM && line.STORAGE_NM),
    replies: repliesOf(words.act, codes, (road) => {
      const act = road === 'deleteCheck' ? '삭제' : '수정';
      return {
        monthClosed: { text: `재고마감 되어 ${act} 할 수 없습니다.`, then: closed, unnumbered: { undo: names.date.head } },
        ...stateLocks(fields, act),
      };
    }),
  };
}

/** The head's own fields, and below them what new lines take. With a number, unit, date, partner and tax type stay as they are. */
function headFormOf(
  { names, words }: GoodsTradeDeclaration,
  heads: Heads,
  { locked }: DocumentKind<GoodsTradeHead, GoodsTradeLine>,
  months: StockMonths<GoodsTradeHead>,
): HeadDeclaration<GoodsTradeHead> {
  const untilNumbered = { locked: (head: GoodsTradeHead): boolean => head[names.number.head] !== '' };
  return {
    head: heads.rows(
      { locked },
      {
        bizInfo: { ...untilNumbered, ...months.unit, follow: stockPlaces.bizInfo.follow },
        date: { ...untilNumbered, ...months.date },
        custInfo: untilNumbered,
        vatType: untilNumbered,
      },
    ),
    headMissing: `${words.act}정보를 등록하시기 바랍니다.`,
    lineDefaults: {
      fields: [
        [
          { ...stockPlaces.storageInfo, effect: 'none', locked },
          { ...stockPlaces.lctInfo, effect: 'none', locked },
        ],
      ],
      missing: '품목정보를 등록하시기 바랍니다.',
    },
  };
}

interface ColumnRules extends Pick<EditRules, 'afterPrice'> {
  quantity?: NonNullable<Column['keypad']>['accepts'];
  vatInclude?: Column['editable'];
  /** The lines are only read: no warehouse has to be entered, and the due date is there whoever enters it. */
  isRead?: boolean;
}

function columnsOf(
  declared: GoodsTradeDeclaration,
  amounts: LineAmounts<GoodsTradeLine>,
  months: StockMonths<GoodsTradeHead>,
  { quantity: accepts, vatInclude, afterPrice, isRead = false }: ColumnRules = {},
): Column[] {
  const { side, direction, names, sources, isHeld, inspections } = declared;
  const { quantity } = names.amounts;
  const isFree = (line: GoodsTradeLine): boolean => !isHeld?.(line);
  const hasSource = (line: GoodsTradeLine): boolean => sources.some((source) => line[source]);
  const unlessHeld = (column: Column): Column => ({
    ...column,
    usable: (line, head) => isFree(line) && (column.usable?.(line, head) ?? true),
  });
  const stockAccepts = stockAllows(direction, quantity);
  return [
    ...rowColumns,
    ...itemColumns<GoodsTradeHead, GoodsTradeLine>({
      usable: (line) => isFree(line) && !Number(line.SERIAL_QTY ?? 0) && !hasSource(line),
      search: async (page, line) => {
        if (!months.isOpen(page)) return undefined;
        const head = page.head();
        const item = await page.gridhelper.SetItemUcDialog(itemPrices(side, direction)(head));
        if (!item) return undefined;
        const picked = pickedItem<GoodsTradeLine>(item, names.amounts);
        return { ...picked, LOT_YN: String(item['LOT_YN'] ?? ''), ...(!line.ITM_LINE_NO && storageDefaults(head)) };
      },
    }),
    vatIncludeColumn(amounts, (line, head) => !!line.ITM_CD && (vatInclude?.(line, head) ?? true)),
    ...(inspections ? [inspectionColumn<GoodsTradeHead, GoodsTradeLine>(inspections, isFree)] : []),
    ...amountColumns<GoodsTradeHead, GoodsTradeLine>({
      fields: names.amounts,
      amounts,
      next: 'STORAGE_NM',
      accepts: async (page, line, entered) => (!accepts || (await accepts(page, line, entered))) && stockAccepts(page, line, entered),
      usable: isFree,
      afterPrice,
    }),
    unlessHeld({ ...storageColumn(direction, quantity), required: !isRead }),
    unlessHeld(locationColumn),
    unlessHeld({ ...projectColumn, usable: (line) => !hasSource(line) }),
    unlessHeld(lotColumn(direction, quantity, (head) => head[names.date.head])),
    ...(isRead || declared.hasDueDate ? [unlessHeld(dueDateColumn)] : []),
    { field: 'ETC2', header: '비고2', editable: (line) => !!line.ITM_CD },
  ];
}
