import type { DocumentLine, Numeric } from '../../engine/document-kind';
import type { AmountFields, LineAmounts } from '../../engine/line-amounts';
import { NumberKind } from '../../services/amount-calc';
import { getQcYnCd, getQcYnNm, getVatIncludeStCd, getVatIncludeStNm } from '../../services/common-service';
import { EnvSettings } from '../../services/env-settings';
import { dateFormatter } from '../../services/grid-helper';
import { type HelpDialogCodes, type LookupRow, getParamsType } from '../../services/help-dialog-types';
import type { StockDirection } from '../../services/stock-check-service';
import type { BarcodeItemRow, Keypad, LineColumn } from '../document/document-declaration';
import { type GoodsLine, type ProjectLine, pickedGoods } from '../document/line-columns';
import type { TradeSide } from './trade-fields';

/** Lines of goods with a price, as sales and purchasing have them. */
export interface PricedLine extends GoodsLine, ProjectLine {
  /** "1": the price includes VAT. */
  VAT_INCLUDE_ST: string;
  VAT_INCLUDE_ST_NM: string;
  DUE_DT: string | null;
}

export const emptyPricedLine: PricedLine = {
  ITM_CD: '',
  ITM_NM: '',
  VAT_INCLUDE_ST: '0',
  VAT_INCLUDE_ST_NM: '별도',
  PJT_NM: null,
  DUE_DT: null,
  BARCODE_NO: null,
};

export interface TaxedHead {
  /** "1" 과세, "2" 영세, "3" 면세 */
  vatType: string;
}

/** Whose price is looked up with an item: the partner's, by the price type of the head. */
export interface PriceHead {
  custInfo: { cd: string };
  ucInfo: { cd: string };
}

/** The company's own price types stand in for a missing one. The direction is that of the goods: those of a return go back. */
export const itemPrices =
  (side: TradeSide, direction: StockDirection) =>
  ({ custInfo, ucInfo }: PriceHead): HelpDialogCodes => ({
    ...getParamsType(),
    P_CODE2: custInfo.cd,
    P_CODE3: ucInfo.cd,
    P_CODE4: direction === 'OUT' ? '1' : '2',
    P_CODE5: side === 'sales' ? EnvSettings.SALES_UC_TYPE : EnvSettings.PUR_UC_TYPE,
    P_CODE6: side === 'sales' ? EnvSettings.SALES_UC_TYPE_SUB : EnvSettings.PUR_UC_TYPE_SUB,
  });

/** Anything but "1" means that the VAT comes on top. */
export const vatIncluded = (state: unknown) =>
  state === '1' ? { VAT_INCLUDE_ST: '1', VAT_INCLUDE_ST_NM: '포함' } : { VAT_INCLUDE_ST: '0', VAT_INCLUDE_ST_NM: '별도' };

/** What a picked item brings into its line; quantity and amounts start again. */
export function pickedItem<Line extends PricedLine>(item: LookupRow, fields: AmountFields<Line>): Partial<Line> {
  const { quantity, price, vat, amount, amountKor, sum } = fields;
  const zeros = Object.fromEntries([quantity, vat, amount, amountKor, sum].map((field) => [field, 0]));
  return { ...pickedGoods(item), ...vatIncluded(item['VAT_INCLUDE_ST']), [price]: item['UC'], ...zeros } as Partial<Line>;
}

/** What a scanned item brings into its line. Without a quantity or a price its amounts stay empty. */
export function scannedItem<Line extends PricedLine>(
  item: BarcodeItemRow,
  fields: AmountFields<Line>,
  amounts: LineAmounts<Line>,
  vatType: string,
): Partial<Line> {
  const { QTY, UC, ...rest } = item;
  const line = { ...rest, [fields.quantity]: QTY, [fields.price]: UC } as unknown as Line;
  return Number(QTY) && Number(UC) ? { ...line, ...amounts.fromPrice(line, vatType) } : line;
}

/** Whether the price includes VAT. */
export const vatIncludeColumn = <Head extends TaxedHead, Line extends PricedLine>(
  amounts: LineAmounts<Line>,
  editable: (line: Line, head: Head) => boolean,
): LineColumn<Head, Line> => ({
  field: 'VAT_INCLUDE_ST_NM',
  header: 'VAT',
  width: 50,
  align: 'center',
  required: true,
  choices: getVatIncludeStNm(),
  editable,
  follow: (line, head) => {
    const VAT_INCLUDE_ST = getVatIncludeStCd(line.VAT_INCLUDE_ST_NM);
    return { VAT_INCLUDE_ST, ...amounts.fromPrice({ ...line, VAT_INCLUDE_ST }, head.vatType) } as Partial<Line>;
  },
});

export const notInspected = { QC_YN: '0', QC_YN_NM: '무검사' } as const;

/** Whether the goods are to be inspected. `setting`: empty where the company has no such inspections. */
export const inspectionColumn = <Head, Line extends DocumentLine & { QC_YN?: string; QC_YN_NM?: string }>(
  setting: 'SO_QC_YN' | 'PO_QC_YN' | 'RTN_QC_YN',
  isFree: (line: Line, head: Head) => boolean,
): LineColumn<Head, Line> => ({
  field: 'QC_YN_NM',
  header: '검사',
  width: 50,
  align: 'center',
  required: true,
  choices: getQcYnNm(),
  editable: (line, head) => !!line.ITM_CD && isFree(line, head) && EnvSettings[setting] !== '',
  follow: (line) => ({ QC_YN: getQcYnCd(line.QC_YN_NM ?? '') }) as Partial<Line>,
});

interface AmountColumns<Head, Line> {
  fields: AmountFields<Line>;
  amounts: LineAmounts<Line & { VAT_INCLUDE_ST: string }>;
  /** The cell after the VAT. */
  next: keyof Line & string;
  /** Whether a quantity may be taken. */
  accepts?: Keypad<Head, Line>['accepts'];
  /** Whether price and amounts may be changed. */
  usable?: LineColumn<Head, Line>['usable'];
  /** What is in view after a price: the quantity unless said. */
  afterPrice?: 'price';
}

/** Quantity, price, supply amount, VAT and total: a tap opens the calculator, and the others follow from what was entered. */
export function amountColumns<Head extends TaxedHead, Line extends PricedLine & Record<never, Numeric>>(
  columns: AmountColumns<Head, Line>,
): LineColumn<Head, Line>[] {
  const { fields, amounts, next, accepts, usable, afterPrice } = columns;
  const { quantity, price, amount, vat, sum } = fields;
  const priced = (field: keyof Line, kind: NumberKind) => (line: Line, entered: number, head: Head) => {
    const change = { [field]: entered } as Partial<Line>;
    return { ...change, ...amounts.fromPrice({ ...line, ...change }, head.vatType, kind) };
  };
  return [
    {
      field: quantity,
      header: '수량',
      type: 'Quantity',
      keypad: { kind: NumberKind.QTY, accepts, write: priced(quantity, NumberKind.QTY), next: price, inView: quantity },
    },
    {
      field: price,
      header: '단가',
      type: 'Price',
      usable,
      keypad: { kind: NumberKind.UC, write: priced(price, NumberKind.UC), next: amount, inView: afterPrice ? price : quantity },
    },
    {
      field: amount,
      header: '공급가액',
      type: 'Amt',
      usable,
      keypad: {
        kind: NumberKind.AMT,
        write: (line, entered, head) => amounts.fromAmount(line, head.vatType, entered),
        next: vat,
        inView: amount,
      },
    },
    {
      field: vat,
      header: '세액',
      type: 'AmtKor',
      usable: (line, head) => head.vatType === '1' && (usable?.(line, head) ?? true),
      keypad: { kind: NumberKind.VAT, write: (line, entered) => amounts.fromVat(line, entered), next, inView: vat },
    },
    { field: sum, header: '합계금액', type: 'AmtKor' },
  ];
}

export const dueDateColumn: LineColumn<unknown, PricedLine> = {
  field: 'DUE_DT',
  header: '납기일자',
  width: 105,
  align: 'center',
  button: 'searchWithClear',
  format: dateFormatter,
  search: async ({ datePickerProvider }) => {
    const DUE_DT = await datePickerProvider.pick();
    return DUE_DT === undefined ? undefined : { DUE_DT };
  },
  clear: { DUE_DT: '' },
};
