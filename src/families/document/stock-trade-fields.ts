import type { Numeric } from '../../engine/document-kind';
import type { PricedLine } from './line-columns';
import type { StockHead, StockLine } from './stock-columns';
import type { TradeHead, TradeHeadCopy, TradeHeadRow } from './trade-head';

/**
 * Goods that change hands with a partner: shipments, receipts, and the returns of both. They are one kind of document in four
 * sets of names. `Name` begins the server's fields ("SALES_RTN" of "SALES_RTN_NO"), `Short` those of state and quantity ("RTN").
 */
export interface StockTradeNames<Name extends string, Short extends string> {
  number: { head: NoInfer<`${Member<Name>}No`>; field: `${Name}_NO` };
  date: { head: NoInfer<`${Member<Name>}Date`>; field: NoInfer<`${Name}_DT`> };
  /** Of the slip. With "Nm" or "_NM" behind it: its name. */
  state: { head: NoInfer<`${Member<Short>}SlipSt`>; field: `${Short}_SLIP_ST` };
  amounts: {
    quantity: NoInfer<`${Short}_QTY`>;
    price: NoInfer<`${Name}_UC`>;
    amount: NoInfer<`${Name}_AMT`>;
    amountKor: NoInfer<`${Name}_AMT_KOR`>;
    vat: NoInfer<`${Name}_VAT`>;
    sum: NoInfer<`${Name}_AMT_SUM`>;
  };
}

/** "SALES_RTN" → "salesRtn" */
type Member<Name extends string> = string extends Name
  ? string
  : Name extends `${infer First}_${infer Rest}`
    ? `${Lowercase<First>}${Capitalize<Lowercase<Rest>>}`
    : Lowercase<Name>;

/** The head as the pages hold it, with the warehouse and location that new lines take. */
export type StockTradeHead<Name extends string = string, Short extends string = string> = TradeHead &
  StockHead & {
    /** The month is closed for stock. */
    isCloseYn: boolean;
  } & Record<`${Member<Name>}${'No' | 'Date'}` | `${Member<Short>}SlipSt${'' | 'Nm'}`, string>;

/** One document as the lists get it. */
export type StockTradeRow<Name extends string = string, Short extends string = string> = TradeHeadRow & { ETC1: string } & Record<
    `${Name}_${'NO' | 'DT'}` | `${Short}_SLIP_ST${'' | '_NM'}`,
    string
  >;

/** A document that a line may come from. */
export type Source = 'EST_NO' | 'SO_NO' | 'Q1_NO' | 'FO_NO' | 'PO_NO' | 'Q2_NO' | 'FP_NO' | 'WEB_ORDER_SHOP_NO' | 'SALES_NO' | 'PUR_NO';

/** One line: the row of the grid, and with the head's copies the record that is saved. */
export type StockTradeLine<Name extends string = string, Short extends string = string> = PricedLine &
  StockLine &
  Partial<TradeHeadCopy> &
  Partial<Record<Source, string | null>> & {
    ETC1?: string;
    ETC2: string | null;
    /** "1": to be inspected, where the kind has inspections. */
    QC_YN?: string;
    QC_YN_NM?: string;
    /** Serial numbers registered on the line. */
    SERIAL_QTY?: Numeric;
    /** "1": returns were booked against the line. */
    RTN_YN?: string;
    /** For how much of the line an inspection was asked. */
    R3_QTY?: Numeric;
  } & Record<`${Short}_QTY` | `${Name}_${'UC' | 'AMT' | 'AMT_KOR' | 'VAT' | 'AMT_SUM'}`, Numeric> &
  Partial<Record<`${Name}_${'NO' | 'DT'}` | `${Short}_SLIP_ST`, Numeric>>;
