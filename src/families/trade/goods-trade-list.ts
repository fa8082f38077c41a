import { check, confirm, exclude } from '../../engine/delete-flow';
import { withoutShortDocuments } from '../document-list/list-actions';
import type { AlertBox } from '../document-list/list-declaration';
import type { GoodsTrade } from './goods-trade';
import type { GoodsTradeRow } from './goods-trade-fields';
import { type TradeList, tradeList } from './trade-list';

interface GoodsTradeList extends Pick<TradeList<GoodsTradeRow>, 'from' | 'to' | 'criteria'> {
  /** What the pages call the state that they search for. */
  state: string;
  /** By which the stock check knows the kind. */
  table: string;
  /** The box that says that documents were deleted. */
  done: AlertBox;
}

/** Documents without which a warehouse would hold less than nothing can't be deleted. */
export const goodsTradeList = (trade: GoodsTrade, { state, table, done, ...search }: GoodsTradeList) =>
  tradeList(trade, {
    ...search,
    states: [state],
    alerts: { refusal: 'messageBox', done },
    deletion: (list) => [confirm, check, exclude('keepTicks'), withoutShortDocuments(list, table, trade.declared.direction)],
  });
