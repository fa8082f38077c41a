import type { Numeric } from '../../engine/document-kind';
import type { StockHead } from '../stock/stock-head';
import type { StoredLine } from './goods-trade-columns';
import type { PricedLine } from './trade-columns';
import type { TradeHead, TradeHeadCopy, TradeHeadRow } from './trade-fields';
import type { TradeNames } from './trade-head';

/**
 * Goods that change hands with a partner: shipments, receipts, and the returns of both. They are one kind of document in four
 * sets of names, on their pages and in the server's records.
 */
export interface GoodsTradeNames extends TradeNames {
  /** Of the slip. With "Nm" or "_NM" behind it: its name. */
  state: { head: `${string}SlipSt`; field: `${string}_SLIP_ST` };
}

/** The head as the pages hold it, with the warehouse and location that new lines take. */
export type GoodsTradeHead = TradeHead &
  StockHead & {
    /** The month is closed for stock. */
    isCloseYn: boolean;
  } & Record<`${string}${'No' | 'Date' | 'SlipSt' | 'SlipStNm'}`, string>;

/** One document as the lists get it. */
export type GoodsTradeRow = TradeHeadRow & { ETC1: string } & Record<`${string}_${'NO' | 'DT' | 'SLIP_ST' | 'SLIP_ST_NM'}`, string>;

/** A document that a line may come from. */
export type Source = 'EST_NO' | 'SO_NO' | 'Q1_NO' | 'FO_NO' | 'PO_NO' | 'Q2_NO' | 'FP_NO' | 'WEB_ORDER_SHOP_NO' | 'SALES_NO' | 'PUR_NO';

/** One line: the row of the grid, and with the head's copies the record that is saved. */
export type GoodsTradeLine = PricedLine &
  StoredLine &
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
  } & Record<`${string}_${'QTY' | 'UC' | 'AMT' | 'AMT_KOR' | 'VAT' | 'AMT_SUM'}`, Numeric>;
