import { check, confirm, exclude } from '../../engine/delete-flow';
import type { DocumentKind } from '../../engine/document-kind';
import { LineAmounts } from '../../engine/line-amounts';
import type { QuantityCheck } from '../../engine/quantity-check';
import { type Answer, type Consequence, notNumbered } from '../../engine/reply-table';
import type { CommonService } from '../../services/common-service';
import { GetDatetimeControlValue } from '../../services/control-helper';
import { EnvSettings } from '../../services/env-settings';
import type { StockDirection } from '../../services/stock-check-service';
import type { DocumentDeclaration, HeadDeclaration, LineColumn } from './document-declaration';
import { type Picked, bizField, custField, notPicked, picField, ucTypeField, vatTypeField } from './head-fields';
import {
  amountColumns,
  dueDateColumn,
  emptyPricedLine,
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
import { type StockMonths, closedMonthOf, stockMonths } from './stock-months';
import type { Source, StockTradeHead, StockTradeLine, StockTradeNames, StockTradeRow } from './stock-trade-fields';
import { type TradeSide, emptyTradeHead, tradeHeadCopy, tradeHeadOf } from './trade-head';
import { tradeDefaults, userStorage } from './user-defaults';

export interface StockTradeDeclaration<Name extends string, Short extends string> {
  /** Whose prices and defaults the document has. */
  side: TradeSide;
  /** Which way the goods go. */
  direction: StockDirection;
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
  quantity: Pick<QuantityCheck, 'path' | 'rules'>;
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
  kind: DocumentKind<StockTradeHead<Name, Short>, StockTradeLine<Name, Short>>;
  entry: Page<Name, Short, void>;
  edit(rules: EditRules<StockTradeLine<Name, Short>>): Page<Name, Short, StockTradeRow<Name, Short>>;
  inquiry: Pick<Page<Name, Short, StockTradeRow<Name, Short>>, 'kind' | 'open' | 'head' | 'columns'>;
}

type Declared = StockTradeDeclaration<string, string>;
type Column = LineColumn<StockTradeHead, StockTradeLine>;

export function stockTrade<Name extends string, Short extends string>(
  declared: StockTradeDeclaration<Name, Short>,
): StockTrade<Name, Short>;
export function stockTrade(declared: Declared): StockTrade {
  const { side, direction, names } = declared;
  const { number, date, state } = names;
  const quantity = names.amounts.quantity;
  const kind = kindOf(declared);
  const amounts = new LineAmounts<StockTradeLine>(names.amounts);
  const months = stockMonths<StockTradeHead>(date.head);
  // Returns too start from the warehouse of their side, whichever way the goods go.
  const storage = (): Picked => userStorage(side === 'sales' ? 'OUT' : 'IN');

  const fromRow = (row: StockTradeRow, common: CommonService): StockTradeHead => ({
    ...kind.emptyHead,
    ...tradeHeadOf(row),
    [number.head]: row[number.field],
    [date.head]: GetDatetimeControlValue(row[date.field]),
    [state.head]: row[state.field],
    [`${state.head}Nm`]: row[`${state.field}_NM`],
    etc1: row.ETC1,
    storageInfo: storage(),
    isCloseYn: closedMonthOf(row.BIZ_CD, row[date.field], common) !== '',
  });
  const page = {
    kind,
    ...headFormOf(declared, kind, months),
    quantity,
    reprice: (line, head) => amounts.fromPrice(line, head.vatType),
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
  } satisfies Partial<Page<string, string, never>>;
  const columns = (rules?: ColumnRules): Column[] => columnsOf(declared, amounts, months, rules);

  return {
    declared,
    kind,
    entry: {
      ...page,
      columns: columns(),
      open: (_row, common) => ({ ...kind.emptyHead, ...tradeDefaults(side), [date.head]: common.getToday(), storageInfo: storage() }),
    },
    edit: ({ quantity: check, vatInclude, afterPrice }) => ({
      ...page,
      columns: columns({
        quantity: storedQuantityAllows({ ...check, withoutRows: 'refuse' }, (head: StockTradeHead) => ({
          [number.field]: head[number.head],
        })),
        vatInclude: (line, head) => head.vatType === '1' && (vatInclude?.(line) ?? true),
        afterPrice,
      }),
      open: fromRow,
      fromLines: ([first]) => ({ storageInfo: { cd: first?.STORAGE_CD ?? '', nm: first?.STORAGE_NM ?? '' } }),
      handBack: (head) => ({
        PIC_CD: head.picInfo.cd,
        PIC_NM: head.picInfo.nm,
        UC_TYPE: head.ucInfo.cd,
        UC_TYPE_NM: head.ucInfo.nm,
        VAT_TYPE: head.vatType,
        ETC1: head.etc1,
        [state.field]: head[state.head] || '0',
        [`${state.field}_NM`]: head[`${state.head}Nm`],
      }),
    }),
    inquiry: { kind, head: page.head, columns: columns({ hasDueDate: true }), open: fromRow },
  };
}

type SlipState = '0' | '1' | '2';

const isSlipState = (code: string): code is SlipState => ['0', '1', '2'].includes(code);

export const slipStates = ({ words }: Declared): Record<SlipState, string> => ({ 0: '미확정', 1: words.confirmed, 2: '회계처리' });

function kindOf(declared: Declared): DocumentKind<StockTradeHead, StockTradeLine> {
  const { names, words, paths, inspections } = declared;
  const { number, date, state, amounts } = names;
  const states = slipStates(declared);
  const slip = (code: SlipState) => ({ [state.head]: code, [`${state.head}Nm`]: states[code] });

  const closed: Consequence<StockTradeHead> = { lock: { isCloseYn: true } };
  const gone: Answer<StockTradeHead> = { text: `다른 사용자가 해당 ${words.act}번호를 삭제 하였습니다.`, then: 'gone' };
  const locks = {
    ERR_01: { text: '재고마감 되어 수정 할 수 없습니다.', then: closed, unnumbered: { undo: date.head } },
    ERR_03: { text: `${states[1]} 되어 수정 할 수 없습니다.`, then: { lock: slip('1') } },
    ERR_04: { text: `${states[2]} 되어 수정 할 수 없습니다.`, then: { lock: slip('2') } },
    ERR_05: gone,
  } satisfies Record<string, Answer<StockTradeHead>>;

  return {
    number,
    numbered: slip('0'),
    memo: 'etc1',
    paths,
    emptyHead: {
      ...emptyTradeHead,
      [number.head]: '',
      [date.head]: '',
      [state.head]: '',
      [`${state.head}Nm`]: '',
      storageInfo: notPicked,
      lctInfo: notPicked,
      isCloseYn: false,
    },
    headCopy: (head) => ({ ...tradeHeadCopy(head), [date.field]: head[date.head].replaceAll('-', ''), ETC1: head.etc1 }),
    headOf: (line, head) => {
      const code = String(line[state.field] ?? '');
      return {
        ...tradeHeadOf(line, head),
        [date.head]: GetDatetimeControlValue(String(line[date.field] ?? '')) || head[date.head],
        etc1: line.ETC1,
        // The list knows what the company calls the state.
        ...(isSlipState(code) && code !== head[state.head] && slip(code)),
      };
    },
    newLine: () => ({
      ...emptyPricedLine,
      ...noPlace,
      ...(inspections && notInspected),
      ...Object.fromEntries(
        [amounts.quantity, amounts.price, amounts.amount, amounts.amountKor, amounts.sum].map((field) => [field, null]),
      ),
      ETC2: null,
      [state.field]: '0',
    }),
    locked: (head) => head.isCloseYn || head[state.head] === '1' || head[state.head] === '2',
    headComplete: (head) => !!(head[date.head] && head.custInfo.cd && head.ucInfo.cd && head.vatType),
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
        ERR_02: { text: `${states[1]} 되어 삭제 할 수 없습니다.`, then: { lock: slip('1') } },
        ERR_03: { text: `${states[2]} 되어 삭제 할 수 없습니다.`, then: { lock: slip('2') } },
        ERR_04: gone,
      },
    },
  };
}

/** The head's own fields, and below them what new lines take. With a number, unit, date, partner and tax type are settled. */
function headFormOf(
  { side, names, words }: Declared,
  { locked }: DocumentKind<StockTradeHead, StockTradeLine>,
  months: StockMonths<StockTradeHead>,
): HeadDeclaration<StockTradeHead> {
  const { number, date, state } = names;
  const isNumbered = (head: StockTradeHead): boolean => head[number.head] !== '';
  return {
    head: [
      [
        { ...bizField, locked: isNumbered, ...months.unit, follow: () => ({ storageInfo: notPicked, lctInfo: notPicked }) },
        { name: number.head, label: `${words.act}번호`, control: 'shown' },
      ],
      [
        { name: date.head, label: `${words.act}일자`, control: 'date', id: 'dtCtrl', required: true, locked: isNumbered, ...months.date },
        { name: `${state.head}Nm`, label: '전표처리', control: 'shown' },
      ],
      [
        { ...custField, locked: isNumbered },
        { ...picField, locked },
      ],
      [
        { ...ucTypeField(side), locked },
        { ...vatTypeField, locked: isNumbered },
      ],
      [{ name: 'etc1', label: '비고1', control: 'text', locked }],
    ],
    headMissing: `${words.act}정보를 등록하시기 바랍니다.`,
    lineDefaults: {
      fields: [
        [
          { ...storageField, locked },
          { ...locationField, locked: (head) => locked(head) || EnvSettings.LCT_YN !== '1' },
        ],
      ],
      missing: '품목정보를 등록하시기 바랍니다.',
    },
  };
}

interface ColumnRules extends Pick<EditRules<StockTradeLine>, 'afterPrice'> {
  quantity?: NonNullable<Column['keypad']>['accepts'];
  vatInclude?: Column['editable'];
  hasDueDate?: boolean;
}

function columnsOf(
  declared: Declared,
  amounts: LineAmounts<StockTradeLine>,
  months: StockMonths<StockTradeHead>,
  { quantity: accepts, vatInclude, afterPrice, hasDueDate }: ColumnRules = {},
): Column[] {
  const { side, direction, names, sources, isHeld, inspections } = declared;
  const { quantity } = names.amounts;
  const isFree = (line: StockTradeLine): boolean => !isHeld?.(line);
  const hasSource = (line: StockTradeLine): boolean => sources.some((source) => line[source]);
  const unlessHeld = (column: Column): Column => ({
    ...column,
    usable: (line, head) => isFree(line) && (column.usable?.(line, head) ?? true),
  });
  const stockAccepts = stockAllows(direction, quantity);
  return [
    ...rowColumns,
    ...itemColumns<StockTradeHead, StockTradeLine>({
      usable: (line) => isFree(line) && !Number(line.SERIAL_QTY ?? 0) && !hasSource(line),
      search: async (page, line) => {
        if (!months.isOpen(page)) return undefined;
        const head = page.head();
        const item = await page.gridhelper.SetItemUcDialog(itemPrices(side, direction)(head));
        if (!item) return undefined;
        const picked = pickedItem<StockTradeLine>(item, names.amounts);
        return { ...picked, LOT_YN: String(item['LOT_YN'] ?? ''), ...(!line.ITM_LINE_NO && storageDefaults(head)) };
      },
    }),
    vatIncludeColumn(amounts, (line, head) => !!line.ITM_CD && (vatInclude?.(line, head) ?? true)),
    ...(inspections ? [inspectionColumn<StockTradeHead, StockTradeLine>(inspections, isFree)] : []),
    ...amountColumns<StockTradeHead, StockTradeLine>({
      fields: names.amounts,
      amounts,
      next: 'STORAGE_NM',
      accepts: async (page, line, entered) => (!accepts || (await accepts(page, line, entered))) && stockAccepts(page, line, entered),
      usable: isFree,
      afterPrice,
    }),
    unlessHeld(storageColumn(direction, quantity)),
    unlessHeld(locationColumn),
    unlessHeld({ ...projectColumn, usable: (line, head) => !hasSource(line) && projectColumn.usable!(line, head) }),
    unlessHeld(lotColumn(direction, quantity, (head) => head[names.date.head])),
    ...((hasDueDate ?? declared.hasDueDate) ? [unlessHeld(dueDateColumn)] : []),
    { field: 'ETC2', header: '비고2', editable: (line) => !!line.ITM_CD },
  ];
}
