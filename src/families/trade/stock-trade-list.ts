import { check, confirm, exclude } from '../../engine/delete-flow';
import { withoutShortDocuments } from '../document-list/list-actions';
import type { AlertBox } from '../document-list/list-declaration';
import type { StockTrade } from './stock-trade';
import type { StockTradeRow } from './stock-trade-fields';
import { type TradeList, tradeList } from './trade-list';

interface StockTradeList extends Pick<TradeList<StockTradeRow>, 'from' | 'to' | 'criteria'> {
  /** What the pages call the state that they search for. */
  state: string;
  /** By which the stock check knows the kind. */
  table: string;
  /** The box that says that documents were deleted. */
  done: AlertBox;
}

/** Documents without which a warehouse would hold less than nothing can't be deleted. */
export const stockTradeList = (trade: StockTrade, { state, table, done, ...search }: StockTradeList) =>
  tradeList(trade, {
    ...search,
    states: [state],
    alerts: { refusal: 'messageBox', done },
    deletion: (list) => [confirm, check, exclude('keepTicks'), withoutShortDocuments(list, table, trade.declared.direction)],
  });
