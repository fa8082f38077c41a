import { check, confirm, exclude } from '../../engine/delete-flow';
import type { DocumentKind, Numeric } from '../../engine/document-kind';
import { LineAmounts } from '../../engine/line-amounts';
import { type Answer, type Consequence, notNumbered } from '../../engine/reply-table';
import type { DocumentDeclaration, HeadField, LineColumn } from '../../families/document/document-declaration';
import { bizField, custField, picField, ucTypeField, vatTypeField } from '../../families/document/head-fields';
import {
  type PricedLine,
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
} from '../../families/document/line-columns';
import {
  type TradeHead,
  type TradeHeadCopy,
  type TradeHeadRow,
  emptyTradeHead,
  tradeHeadCopy,
  tradeHeadOf,
} from '../../families/document/trade-head';
import { ApiPaths } from '../../services/api-paths';
import { GetDatetimeControlValue } from '../../services/control-helper';

/** The head as the pages of a sales order hold it. */
export interface SalesOrderFields extends TradeHead {
  soNo: string;
  soDate: string;
  soClsStNm: string;
  /** The order was closed. */
  isClsYn: boolean;
  /** It was made from an estimate. */
  isEstYn: boolean;
  /** Later documents depend on it. */
  isAfterRefYn: boolean;
}

/** One sales order as the lists get it. */
export interface SalesOrderHead extends TradeHeadRow {
  SO_NO: string;
  SO_DT: string;
  /** "0" open, "1" closed */
  SO_CLS_ST: string;
  SO_CLS_ST_NM: string;
  MEMO: string;
  EST_NO: string;
  /** "1" when a sales document, an inspection or an export shipment refers to the order. */
  SO_SALES_YN: string;
  SO_R1_YN: string;
  SO_R4_YN: string;
  SO_RS_YN: string;
  /** Anything but "1": production has taken the order over. */
  H_PE_ST: string;
}

/** One line: the row of the grid, and with the head's copies the record that is saved. */
export interface SalesOrderLine extends PricedLine, Partial<TradeHeadCopy> {
  QC_YN: string;
  QC_YN_NM: string;
  SO_QTY: Numeric;
  SO_UC: Numeric;
  SO_AMT: Numeric;
  SO_AMT_KOR: Numeric;
  SO_VAT?: Numeric;
  SO_AMT_SUM: Numeric;
  ETC: string | null;
  SO_CLS_ST: string;
  /** "1" when a later document has taken over the line's quantity, or an inspection the line. */
  QTY_REF_YN?: string;
  QC_REF_YN?: string;
  SO_NO?: string;
  SO_DT?: string;
  MEMO?: string;
}

const closedHead = { soClsStNm: '마감', isClsYn: true, isAfterRefYn: true };
const closed: Consequence<SalesOrderFields> = { lock: closedHead };
const orderClosed: Answer<SalesOrderFields> = { text: '수주마감 되어 수정 할 수 없습니다.', then: closed };
const orderGone: Answer<SalesOrderFields> = { text: '다른 사용자가 해당 수주번호를 삭제 하였습니다.', then: 'gone' };

export const salesOrder: DocumentKind<SalesOrderFields, SalesOrderLine> = {
  number: { head: 'soNo', field: 'SO_NO' },
  numbered: { soClsStNm: '미마감' },
  memo: 'etc1',
  paths: {
    save: ApiPaths.SALES.SO_SAVE,
    select: ApiPaths.SALES.SO_SELECT,
    deleteCheck: ApiPaths.SALES.SO_DEL_CHECK,
    delete: ApiPaths.SALES.SO_DELETE,
  },
  emptyHead: { ...emptyTradeHead, soNo: '', soDate: '', soClsStNm: '', isClsYn: false, isEstYn: false, isAfterRefYn: false },
  headCopy: (head) => ({ ...tradeHeadCopy(head), SO_DT: head.soDate.replaceAll('-', ''), MEMO: head.etc1 }),
  headOf: (line, head) => ({
    ...tradeHeadOf(line, head),
    soDate: line.SO_DT && GetDatetimeControlValue(line.SO_DT),
    etc1: line.MEMO,
    ...(line.SO_CLS_ST === '1' && closedHead),
  }),
  newLine: () => ({
    ...emptyPricedLine,
    ...notInspected,
    SO_QTY: null,
    SO_UC: null,
    SO_AMT: null,
    SO_AMT_KOR: null,
    SO_AMT_SUM: null,
    ETC: null,
    SO_CLS_ST: '0',
  }),
  locked: (head) => head.isClsYn,
  headComplete: (head) => !!(head.soDate && head.custInfo.cd && head.ucInfo.cd && head.vatType),
  lineComplete: (line) => !!line.ITM_NM,
  replies: {
    line: {
      ERR_01: { text: notNumbered, then: 'clearItem' },
      ERR_02: orderClosed,
      ERR_03: orderGone,
      ERR_04: { text: '다른 사용자가 해당 수주라인을 삭제 하였습니다.', then: 'removeLine' },
    },
    head: { ERR_02: orderClosed, ERR_03: orderGone },
    barcode: { ERR_01: { text: notNumbered, then: 'none' }, ERR_02: orderClosed, ERR_03: orderGone },
    deleteCheck: { ERR_01: { text: '수주마감 되어 삭제 할 수 없습니다.', then: closed }, ERR_02: orderGone },
  },
};

const fields = { quantity: 'SO_QTY', price: 'SO_UC', amount: 'SO_AMT', amountKor: 'SO_AMT_KOR', vat: 'SO_VAT', sum: 'SO_AMT_SUM' } as const;
const amounts = new LineAmounts<SalesOrderLine>(fields);
const prices = itemPrices('sales', 'OUT');

/** The head of an existing order, as the lists have it. */
export function salesOrderFromRow(row: SalesOrderHead): SalesOrderFields {
  const isClsYn = row.SO_CLS_ST === '1';
  const referred = [row.SO_SALES_YN, row.SO_R1_YN, row.SO_R4_YN, row.SO_RS_YN].includes('1');
  return {
    ...tradeHeadOf(row),
    soNo: row.SO_NO,
    soDate: GetDatetimeControlValue(row.SO_DT),
    soClsStNm: row.SO_CLS_ST_NM,
    etc1: row.MEMO,
    isClsYn,
    isEstYn: !!row.EST_NO,
    isAfterRefYn: isClsYn || referred || row.H_PE_ST !== '1',
  };
}

type Lock = Pick<HeadField<SalesOrderFields>, 'locked' | 'greyed'>;

/** The head as every page shows it. A closed order locks it; a page says where it locks a field otherwise. */
export function salesOrderHeadRows(
  locks: { bizInfo?: Lock; soDate?: Lock; custInfo?: Lock; vatType?: Lock } = {},
): DocumentDeclaration<SalesOrderFields, SalesOrderLine>['head'] {
  const { locked } = salesOrder;
  return [
    [
      { ...bizField, locked, ...locks.bizInfo },
      { name: 'soNo', label: '수주번호', control: 'shown' },
    ],
    [
      { name: 'soDate', label: '수주일자', control: 'date', id: 'dtCtrl', required: true, locked, ...locks.soDate },
      { name: 'soClsStNm', label: '수주마감', control: 'shown' },
    ],
    [
      { ...custField, locked, ...locks.custInfo },
      { ...picField, locked },
    ],
    [
      { ...ucTypeField('sales'), locked },
      { ...vatTypeField, locked, ...locks.vatType },
    ],
    [{ name: 'etc1', label: '비고1', control: 'text', locked }],
  ];
}

type Column = LineColumn<SalesOrderFields, SalesOrderLine>;

interface ColumnRules {
  /** Asked before a quantity is taken. */
  quantity?: NonNullable<Column['keypad']>['accepts'];
  /** Whether 별도/포함 may be chosen, besides the line having an item. */
  vatInclude?: Column['editable'];
  afterPrice?: 'SO_UC';
}

/** A later document holds the line's quantity: its price and dates are agreed. */
const isFree: NonNullable<Column['usable']> = (line) => line.QTY_REF_YN !== '1';

export const salesOrderColumns = ({ quantity, vatInclude, afterPrice }: ColumnRules = {}): Column[] => [
  ...rowColumns,
  ...itemColumns<SalesOrderFields, SalesOrderLine>({
    usable: (_line, head) => !head.isEstYn,
    search: async ({ gridhelper, head }) => {
      const item = await gridhelper.SetItemUcDialog(prices(head()));
      return item && pickedItem(item, fields);
    },
  }),
  vatIncludeColumn(amounts, (line, head) => !!line.ITM_CD && (vatInclude?.(line, head) ?? true)),
  inspectionColumn('SO_QC_YN', (line) => line.QC_REF_YN !== '1'),
  ...amountColumns<SalesOrderFields, SalesOrderLine>({ fields, amounts, next: 'PJT_NM', accepts: quantity, usable: isFree, afterPrice }),
  { ...projectColumn, usable: (line, head) => isFree(line, head) && !head.isEstYn && projectColumn.usable!(line, head) },
  { ...dueDateColumn, usable: isFree },
  { field: 'ETC', header: '비고2', editable: (line) => !!line.ITM_CD },
];

/** What the pages on which an order is entered and changed have in common. */
export function salesOrderPage(
  rules: ColumnRules = {},
): Omit<DocumentDeclaration<SalesOrderFields, SalesOrderLine>, 'title' | 'open' | 'head'> {
  return {
    kind: salesOrder,
    headMissing: '수주정보를 등록하시기 바랍니다.',
    columns: salesOrderColumns(rules),
    quantity: 'SO_QTY',
    reprice: (line, head) => amounts.fromPrice(line, head.vatType),
    deletion: () => [check, exclude('untick'), confirm],
    barcode: { params: prices, line: (item, head) => scannedItem(item, fields, amounts, head.vatType) },
  };
}
