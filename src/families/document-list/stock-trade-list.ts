import { check, confirm, exclude } from '../../engine/delete-flow';
import type { StockTrade } from '../document/stock-trade';
import type { PeriodName, StateName } from './criteria';
import { withoutShortDocuments } from './list-actions';
import type { AlertBox } from './list-declaration';
import { tradeList } from './trade-list';

interface StockTradeList {
  /** What the pages call the period and the state that they search for. */
  from: PeriodName;
  to: PeriodName;
  state: StateName;
  /** By which the stock check knows the kind. */
  table: string;
  /** The box that says that documents were deleted. */
  done: AlertBox;
}

/** Documents without which a warehouse would hold less than nothing can't be deleted. */
export const stockTradeList = (trade: StockTrade, { from, to, state, table, done }: StockTradeList) =>
  tradeList(trade, {
    from,
    to,
    states: [state],
    alerts: { refusal: 'messageBox', done },
    deletion: (list) => [confirm, check, exclude('keepTicks'), withoutShortDocuments(list, table, trade.declared.direction)],
  });
