import { check, confirm, exclude } from '../../engine/delete-flow';
import type { DocumentKind, Numeric } from '../../engine/document-kind';
import { LineAmounts } from '../../engine/line-amounts';
import { type ReplyCodes, repliesOf } from '../../engine/reply-table';
import type { DocumentDeclaration, HeadField, LineColumn } from '../document/document-declaration';
import { itemColumns, projectColumn, rowColumns } from '../document/line-columns';
import { type QuantityCheck, storedQuantityAllows } from '../document/quantity-checks';
import {
  type PricedLine,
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
import type { TradeHead, TradeHeadCopy, TradeHeadRow, TradeSide } from './trade-fields';
import { type FurtherFields, type TradeFields, type TradeNames, type TradeState, newLineOf, stateLocks, tradeHead } from './trade-head';

/**
 * Goods that are agreed on with a partner and move later: orders of customers, and orders to suppliers. They are one kind of
 * document in two sets of names, on their pages and in the server's records.
 */
export interface OrderNames extends TradeNames {
  /** How far the order has come. New orders have the first code of each. */
  states: readonly (TradeState & { head: `${string}St`; field: `${string}_ST` })[];
}

/** The head as the pages hold it. */
export type OrderHead = TradeHead & {
  /** Made from an estimate, or from purchase requests. */
  isEstYn?: boolean;
  isPoReqYn?: boolean;
  /** Later documents depend on it. */
  isAfterRefYn?: boolean;
} & Record<`${string}${'No' | 'Date' | 'St' | 'StNm'}`, string>;

/** One order as the lists get it. */
export type OrderRow = TradeHeadRow & {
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
} & Record<`${string}_${'NO' | 'DT' | 'ST' | 'ST_NM'}`, string>;

/** One line: the row of the grid, and with the head's copies the record that is saved. */
export type OrderLine = PricedLine &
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
  } & Record<`${string}_${'QTY' | 'UC' | 'AMT' | 'AMT_KOR' | 'VAT' | 'AMT_SUM'}`, Numeric> &
  Partial<Record<`${string}_ST`, string>>;

export interface OrderDeclaration {
  side: TradeSide;
  /** What the order is called, as "수주" in "수주번호". */
  word: string;
  names: OrderNames;
  /** What the head has besides. It is entered above the remark. */
  furtherFields?: FurtherFields<OrderHead>;
  paths: DocumentKind<OrderHead, OrderLine>['paths'];
  codes: ReplyCodes;
  locked(head: OrderHead): boolean;
  /** What the head must know of an existing order, besides its states. */
  dependence(row: OrderRow): Pick<OrderHead, 'isEstYn' | 'isPoReqYn' | 'isAfterRefYn'>;
  /** Whether only the numbers and due dates of an open order's lines can still change. */
  hasFixedLines?(head: OrderHead): boolean;
  /** Fields of the head that are locked otherwise than the order. */
  locks?: Partial<Record<'date' | 'custInfo' | 'vatType', Lock<OrderHead>>>;
  /** Whether a cell can be changed, besides the order being open and the line having an item. Those that aren't named always can. */
  free: Partial<Record<FreeCell, (line: OrderLine, head: OrderHead) => boolean>>;
  /** Said after lines were deleted, where the kind has its own words. */
  deleted?: string;
  /** The setting without which the company inspects none of these goods. */
  inspections: 'SO_QC_YN' | 'PO_QC_YN';
  /** What an existing order does its own way. */
  edit: EditRules;
}

type Lock<Head> = Pick<HeadField<Head>, 'locked' | 'greyed'>;
/** "price" stands for price and amounts. */
type FreeCell = 'ITM_NM' | 'VAT_INCLUDE_ST_NM' | 'QC_YN_NM' | 'price' | 'PJT_NM' | 'DUE_DT';

interface EditRules {
  /** Asked when the quantity of a saved line changes, where the company wants it. New lines aren't asked about. */
  quantity: QuantityCheck;
  /** The box for refusals, where it isn't the app's own. */
  refusals?: 'systemAlert';
  /** What is in view after a price: the quantity unless said. */
  afterPrice?: 'price';
}

type Page<Row> = Omit<DocumentDeclaration<OrderHead, OrderLine, Row>, 'title'>;

/** The document pages of a kind, but for their titles. */
export interface TradeOrder {
  declared: OrderDeclaration;
  fields: TradeFields;
  kind: DocumentKind<OrderHead, OrderLine>;
  entry: Page<void>;
  edit: Page<OrderRow>;
  inquiry: Pick<Page<OrderRow>, 'kind' | 'open' | 'head' | 'columns'>;
}

type Column = LineColumn<OrderHead, OrderLine>;

export function tradeOrder(declared: OrderDeclaration): TradeOrder {
  const { side, word, names, locked, dependence, hasFixedLines, locks, edit } = declared;
  const { number, date } = names;
  const fields: TradeFields = { side, word, ...names, remarks: { head: 'MEMO', line: 'ETC' } };
  const heads = tradeHead<OrderHead, OrderLine>(fields, declared.furtherFields);
  const kind = kindOf(declared, fields, heads);
  const amounts = new LineAmounts<OrderLine>(names.amounts);
  const prices = itemPrices(side, side === 'sales' ? 'OUT' : 'IN');

  const page = {
    kind,
    // With a number, the business unit stands.
    head: heads.rows(
      { locked: (head) => locked(head) || !!hasFixedLines?.(head) },
      { bizInfo: { locked: (head) => head[number.head] !== '' }, ...locks },
    ),
    headMissing: `${word}정보를 등록하시기 바랍니다.`,
    quantity: names.amounts.quantity,
    reprice: (line, head) => amounts.fromPrice(line, head.vatType),
    hasFixedLines,
    deletion: () => [check, exclude('untick'), confirm],
    deleted: declared.deleted,
    barcode: { params: prices, line: (item, head) => scannedItem(item, names.amounts, amounts, head.vatType) },
  } satisfies Partial<Page<never>>;
  const fromRow = (row: OrderRow): OrderHead => ({ ...heads.open(row), ...dependence(row) });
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
    edit: {
      ...page,
      refusals: edit.refusals,
      columns: columns({
        quantity: storedQuantityAllows(edit.quantity, (head: OrderHead) => ({ [number.field]: head[number.head] })),
        vatInclude: (_line, head) => head.vatType === '1',
        afterPrice: edit.afterPrice,
      }),
      open: fromRow,
      handBack: (head) => heads.handBack(head, ['bizInfo']),
    },
    inquiry: { kind, head: page.head, columns: columns(), open: fromRow },
  };
}

function kindOf(
  { word, paths, codes, locked }: OrderDeclaration,
  fields: TradeFields,
  heads: ReturnType<typeof tradeHead<OrderHead, OrderLine>>,
): DocumentKind<OrderHead, OrderLine> {
  return {
    ...heads.kind,
    paths,
    emptyHead: heads.emptyHead,
    newLine: () => ({ ...newLineOf(fields), ...notInspected, ETC: null }),
    locked,
    lineComplete: (line) => !!line.ITM_NM,
    replies: repliesOf(word, codes, (road) => stateLocks(fields, road === 'deleteCheck' ? '삭제' : '수정', word)),
  };
}

interface ColumnRules {
  quantity?: NonNullable<Column['keypad']>['accepts'];
  /** Whether 별도/포함 may be chosen, besides the line allowing it. */
  vatInclude?: Column['editable'];
  afterPrice?: 'price';
}

function columnsOf(
  { names, hasFixedLines, free, inspections }: OrderDeclaration,
  amounts: LineAmounts<OrderLine>,
  prices: ReturnType<typeof itemPrices>,
  { quantity, vatInclude, afterPrice }: ColumnRules = {},
): Column[] {
  const isFree = (cell: FreeCell) => (line: OrderLine, head: OrderHead) => free[cell]?.(line, head) ?? true;
  const changeable = (cell?: FreeCell) => (line: OrderLine, head: OrderHead) =>
    !hasFixedLines?.(head) && (!cell || isFree(cell)(line, head));
  const vat = changeable('VAT_INCLUDE_ST_NM');
  return [
    ...rowColumns,
    ...itemColumns<OrderHead, OrderLine>({
      usable: changeable('ITM_NM'),
      search: async ({ gridhelper, head }) => {
        const item = await gridhelper.SetItemUcDialog(prices(head()));
        return item && pickedItem(item, names.amounts);
      },
    }),
    vatIncludeColumn(amounts, (line, head) => !!line.ITM_CD && vat(line, head) && (vatInclude?.(line, head) ?? true)),
    inspectionColumn(inspections, changeable('QC_YN_NM')),
    ...amountColumns<OrderHead, OrderLine>({
      fields: names.amounts,
      amounts,
      next: 'PJT_NM',
      accepts: quantity,
      usable: isFree('price'),
      afterPrice,
    }),
    { ...projectColumn, usable: changeable('PJT_NM') },
    { ...dueDateColumn, usable: isFree('DUE_DT') },
    { field: 'ETC', header: '비고2', editable: (line, head) => !!line.ITM_CD && changeable()(line, head) },
  ];
}
