import { check, confirm, exclude } from '../../engine/delete-flow';
import type { DocumentKind, Numeric } from '../../engine/document-kind';
import { LineAmounts } from '../../engine/line-amounts';
import { type Answer, type Consequence, notNumbered } from '../../engine/reply-table';
import type { DocumentDeclaration, HeadDeclaration, LineColumn } from '../../families/document/document-declaration';
import { bizField, custField, notPicked, picField, ucTypeField, vatTypeField } from '../../families/document/head-fields';
import {
  type PricedLine,
  amountColumns,
  dueDateColumn,
  emptyPricedLine,
  itemColumns,
  itemPrices,
  pickedItem,
  projectColumn,
  rowColumns,
  scannedItem,
  vatIncludeColumn,
} from '../../families/document/line-columns';
import {
  type StockHead,
  type StockLine,
  locationColumn,
  locationField,
  lotColumn,
  noPlace,
  stockAllows,
  storageColumn,
  storageDefaults,
  storageField,
  withoutShortLines,
} from '../../families/document/stock-columns';
import { closedMonthOf, stockMonths } from '../../families/document/stock-months';
import {
  type TradeHead,
  type TradeHeadCopy,
  type TradeHeadRow,
  emptyTradeHead,
  tradeHeadCopy,
  tradeHeadOf,
} from '../../families/document/trade-head';
import { tradeDefaults, userStorage } from '../../families/document/user-defaults';
import { ApiPaths } from '../../services/api-paths';
import type { CommonService } from '../../services/common-service';
import { GetDatetimeControlValue } from '../../services/control-helper';
import { EnvSettings } from '../../services/env-settings';

/** The head as the pages of a shipment hold it, with the warehouse and location that new lines take. */
export interface ShipmentFields extends TradeHead, StockHead {
  salesNo: string;
  salesDate: string;
  /** Slip state: "0" 미확정, "1" 매출확정, "2" 회계처리 */
  salesSlipSt: string;
  salesSlipStNm: string;
  /** The month is closed for stock. */
  isCloseYn: boolean;
}

/** One shipment as the lists get it. */
export interface ShipmentHeadRow extends TradeHeadRow {
  SALES_NO: string;
  SALES_DT: string;
  /** "0" 미확정, "1" 매출확정, "2" 회계처리 */
  SALES_SLIP_ST: string;
  SALES_SLIP_ST_NM: string;
  ETC1: string;
}

/** One line: the row of the grid, and with the head's copies the record that is saved. */
export interface ShipmentLine extends PricedLine, StockLine, Partial<TradeHeadCopy> {
  SALES_QTY: Numeric;
  SALES_UC: Numeric;
  SALES_AMT: Numeric;
  SALES_AMT_KOR: Numeric;
  SALES_VAT?: Numeric;
  SALES_AMT_SUM: Numeric;
  ETC2: string | null;
  SALES_SLIP_ST: string;
  /** Serial numbers registered on the line. */
  SERIAL_QTY?: Numeric;
  /** "1": returns were booked against the line. */
  RTN_YN?: string;
  /** The documents that the line was made from. */
  EST_NO?: string | null;
  SO_NO?: string | null;
  FO_NO?: string | null;
  Q1_NO?: string | null;
  WEB_ORDER_SHOP_NO?: string | null;
  SALES_NO?: string;
  SALES_DT?: string;
  ETC1?: string;
}

export const slipStates = { 0: '미확정', 1: '매출확정', 2: '회계처리' };

const closed: Consequence<ShipmentFields> = { lock: { isCloseYn: true } };
const slipOf = (state: keyof typeof slipStates) => ({ salesSlipSt: String(state), salesSlipStNm: slipStates[state] });
const slip = (state: 1 | 2): Consequence<ShipmentFields> => ({ lock: slipOf(state) });
const shipmentGone: Answer<ShipmentFields> = { text: '다른 사용자가 해당 출고번호를 삭제 하였습니다.', then: 'gone' };
const locks = {
  ERR_01: { text: '재고마감 되어 수정 할 수 없습니다.', then: closed, unnumbered: { undo: 'salesDate' } },
  ERR_03: { text: '매출확정 되어 수정 할 수 없습니다.', then: slip(1) },
  ERR_04: { text: '회계처리 되어 수정 할 수 없습니다.', then: slip(2) },
  ERR_05: shipmentGone,
} satisfies Record<string, Answer<ShipmentFields>>;

export const shipment: DocumentKind<ShipmentFields, ShipmentLine> = {
  number: { head: 'salesNo', field: 'SALES_NO' },
  numbered: slipOf(0),
  memo: 'etc1',
  paths: {
    save: ApiPaths.SALES.SALES_SAVE,
    select: ApiPaths.SALES.SALES_SELECT,
    deleteCheck: ApiPaths.SALES.SALES_DEL_CHECK,
    delete: ApiPaths.SALES.SALES_DELETE,
  },
  emptyHead: {
    ...emptyTradeHead,
    salesNo: '',
    salesDate: '',
    salesSlipSt: '',
    salesSlipStNm: '',
    storageInfo: notPicked,
    lctInfo: notPicked,
    isCloseYn: false,
  },
  headCopy: (head) => ({ ...tradeHeadCopy(head), SALES_DT: head.salesDate.replaceAll('-', ''), ETC1: head.etc1 }),
  headOf: (line, head) => ({
    ...tradeHeadOf(line, head),
    salesDate: line.SALES_DT && GetDatetimeControlValue(line.SALES_DT),
    etc1: line.ETC1,
    ...(line.SALES_SLIP_ST in slipStates && slipOf(line.SALES_SLIP_ST as never)),
  }),
  newLine: () => ({
    ...emptyPricedLine,
    ...noPlace,
    SALES_QTY: null,
    SALES_UC: null,
    SALES_AMT: null,
    SALES_AMT_KOR: null,
    SALES_AMT_SUM: null,
    ETC2: null,
    SALES_SLIP_ST: '0',
  }),
  locked: (head) => head.isCloseYn || head.salesSlipSt === '1' || head.salesSlipSt === '2',
  headComplete: (head) => !!(head.salesDate && head.custInfo.cd && head.ucInfo.cd && head.vatType),
  lineComplete: (line) => !!(line.ITM_NM && line.STORAGE_NM),
  replies: {
    line: {
      ...locks,
      ERR_02: { text: notNumbered, then: 'clearItem' },
      ERR_06: { text: '다른 사용자가 해당 출고라인을 삭제 하였습니다.', then: 'removeLine' },
    },
    head: locks,
    barcode: { ...locks, ERR_02: { text: notNumbered, then: 'none' } },
    deleteCheck: {
      ERR_01: { text: '재고마감 되어 삭제 할 수 없습니다.', then: closed },
      ERR_02: { text: '매출확정 되어 삭제 할 수 없습니다.', then: slip(1) },
      ERR_03: { text: '회계처리 되어 삭제 할 수 없습니다.', then: slip(2) },
      ERR_04: shipmentGone,
    },
  },
};

const fields = {
  quantity: 'SALES_QTY',
  price: 'SALES_UC',
  amount: 'SALES_AMT',
  amountKor: 'SALES_AMT_KOR',
  vat: 'SALES_VAT',
  sum: 'SALES_AMT_SUM',
} as const;
const amounts = new LineAmounts<ShipmentLine>(fields);
const prices = itemPrices('sales', 'OUT');

/** The head of an existing shipment, as the lists have it. */
export const shipmentFromRow = (row: ShipmentHeadRow, common: CommonService): ShipmentFields => ({
  ...tradeHeadOf(row),
  salesNo: row.SALES_NO,
  salesDate: GetDatetimeControlValue(row.SALES_DT),
  salesSlipSt: row.SALES_SLIP_ST,
  salesSlipStNm: row.SALES_SLIP_ST_NM,
  etc1: row.ETC1,
  storageInfo: userStorage('OUT'),
  lctInfo: notPicked,
  isCloseYn: closedMonthOf(row.BIZ_CD, row.SALES_DT, common) !== '',
});

const months = stockMonths<ShipmentFields>('salesDate');
const isNumbered = (head: ShipmentFields): boolean => head.salesNo !== '';

/** The head's own fields, and below them what new lines take. With a number, unit, date, customer and tax type are settled. */
export const shipmentHeadRows: DocumentDeclaration<ShipmentFields, ShipmentLine>['head'] = [
  [
    { ...bizField, locked: isNumbered, ...months.unit, follow: () => ({ storageInfo: notPicked, lctInfo: notPicked }) },
    { name: 'salesNo', label: '출고번호', control: 'shown' },
  ],
  [
    { name: 'salesDate', label: '출고일자', control: 'date', id: 'dtCtrl', required: true, locked: isNumbered, ...months.date },
    { name: 'salesSlipStNm', label: '전표처리', control: 'shown' },
  ],
  [
    { ...custField, locked: isNumbered },
    { ...picField, locked: shipment.locked },
  ],
  [
    { ...ucTypeField('sales'), locked: shipment.locked },
    { ...vatTypeField, locked: isNumbered },
  ],
  [{ name: 'etc1', label: '비고1', control: 'text', locked: shipment.locked }],
];

/** How head and line defaults are entered, for one shipment or for one that is made from other documents. */
export const shipmentHead: HeadDeclaration<ShipmentFields> = {
  head: shipmentHeadRows,
  headMissing: '출고정보를 등록하시기 바랍니다.',
  lineDefaults: {
    fields: [
      [
        { ...storageField, locked: shipment.locked },
        { ...locationField, locked: (head) => shipment.locked(head) || EnvSettings.LCT_YN !== '1' },
      ],
    ],
    missing: '품목정보를 등록하시기 바랍니다.',
  },
};

export const newShipment = (_row: void, common: CommonService): ShipmentFields => ({
  ...shipment.emptyHead,
  ...tradeDefaults('sales'),
  salesDate: common.getToday(),
  storageInfo: userStorage('OUT'),
});

type Column = LineColumn<ShipmentFields, ShipmentLine>;
type Accepts = NonNullable<NonNullable<Column['keypad']>['accepts']>;
type Usable = NonNullable<Column['usable']>;

interface ColumnRules {
  /** Asked before the stock, when a quantity is entered. */
  quantity?: Accepts;
  /** Whether 별도/포함 may be chosen, besides the line having an item. */
  vatInclude?: Column['editable'];
  afterPrice?: 'SALES_UC';
}

/** Returns were booked against the line: only its quantity and remark can still change. */
const isReturned: Usable = (line) => line.RTN_YN === '1';
const hasSource = (line: ShipmentLine): boolean => !!(line.SO_NO || line.EST_NO || line.Q1_NO || line.FO_NO || line.WEB_ORDER_SHOP_NO);
const unlessReturned = (column: LineColumn<ShipmentFields, ShipmentLine>): Column => ({
  ...column,
  usable: (line, head) => !isReturned(line, head) && (column.usable?.(line, head) ?? true),
});

const stockAccepts = stockAllows('OUT', 'SALES_QTY');

export const shipmentColumns = ({ quantity, vatInclude, afterPrice }: ColumnRules = {}): Column[] => [
  ...rowColumns,
  ...itemColumns<ShipmentFields, ShipmentLine>({
    usable: (line, head) => !isReturned(line, head) && !Number(line.SERIAL_QTY ?? 0) && !hasSource(line),
    search: async (page, line) => {
      if (!months.isOpen(page)) return undefined;
      const head = page.head();
      const item = await page.gridhelper.SetItemUcDialog(prices(head));
      if (!item) return undefined;
      return { ...pickedItem(item, fields), LOT_YN: String(item['LOT_YN'] ?? ''), ...(!line.ITM_LINE_NO && storageDefaults(head)) };
    },
  }),
  vatIncludeColumn(amounts, (line, head) => !!line.ITM_CD && (vatInclude?.(line, head) ?? true)),
  ...amountColumns<ShipmentFields, ShipmentLine>({
    fields,
    amounts,
    next: 'STORAGE_NM',
    accepts: async (page, line, entered) => (!quantity || (await quantity(page, line, entered))) && stockAccepts(page, line, entered),
    usable: (line, head) => !isReturned(line, head),
    afterPrice,
  }),
  unlessReturned(storageColumn('OUT', 'SALES_QTY')),
  unlessReturned(locationColumn),
  unlessReturned({ ...projectColumn, usable: (line, head) => !hasSource(line) && projectColumn.usable!(line, head) }),
  unlessReturned(lotColumn('OUT', 'SALES_QTY', (head) => head.salesDate)),
  unlessReturned(dueDateColumn),
  { field: 'ETC2', header: '비고2', editable: (line) => !!line.ITM_CD },
];

/** What the pages on which a shipment is entered and changed have in common. */
export function shipmentPage(rules: ColumnRules = {}): Omit<DocumentDeclaration<ShipmentFields, ShipmentLine>, 'title' | 'open'> {
  return {
    kind: shipment,
    ...shipmentHead,
    columns: shipmentColumns(rules),
    quantity: 'SALES_QTY',
    reprice: (line, head) => amounts.fromPrice(line, head.vatType),
    deletion: (page) => [confirm, check, withoutShortLines(page, 'OUT', 'SALES_QTY'), exclude('untick')],
    barcode: {
      params: prices,
      stock: ({ bizInfo, storageInfo }) => ({ BIZ_CD: bizInfo.cd, STORAGE_CD: storageInfo.cd, STORAGE_NM: storageInfo.nm, IN_OUT: 'OUT' }),
      line: (item, head) => ({ ...scannedItem(item, fields, amounts, head.vatType), ...storageDefaults(head) }),
    },
  };
}
