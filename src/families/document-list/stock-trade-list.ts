import { check, confirm, exclude } from '../../engine/delete-flow';
import { dateFormatter } from '../../services/grid-helper';
import type { HeadCheckRequest } from '../../services/stock-check-service';
import type { GridColumn } from '../data-grid/grid-column';
import { positionColumn, rowColumns } from '../document/line-columns';
import { type StockTrade, slipStates } from '../document/stock-trade';
import type { StockTradeRow } from '../document/stock-trade-fields';
import { deleteDocuments, withoutShortDocuments } from './list-actions';
import type { AlertBox, ListAction, ListDeclaration } from './list-declaration';
import { type TradeCriteria, tradeSearch } from './trade-search';

interface StockTradeList<Criterion extends string> {
  /** What the pages call the period and the state that they search for. */
  from: Criterion;
  to: Criterion;
  state: Criterion;
  /** By which the stock check knows the kind. */
  table: HeadCheckRequest['TBL_GUBUN'];
  /** The box that says that documents were deleted. */
  done: AlertBox;
}

type Page<Criterion extends string, Row extends object> = Omit<
  ListDeclaration<TradeCriteria<Criterion>, Row>,
  'title' | 'detail' | 'actions'
>;

/** The edit list and the inquiry of a kind, but for their titles and the pages that they open. */
export function stockTradeList<Name extends string, Short extends string, Criterion extends string>(
  trade: StockTrade<Name, Short>,
  list: StockTradeList<Criterion>,
): {
  edit: Page<Criterion, StockTradeRow<Name, Short>> & { actions: readonly ListAction<StockTradeRow<Name, Short>>[] };
  inquiry: Page<Criterion, StockTradeRow<Name, Short>>;
};
export function stockTradeList({ declared, kind }: StockTrade, { from, to, state, table, done }: StockTradeList<string>) {
  const { direction, names, words } = declared;
  const search = {
    ...tradeSearch({
      from,
      to,
      date: `${words.act}일자`,
      states: [{ name: state, field: names.state.field, label: '전표처리', states: slipStates(declared) }],
    }),
    caption: `${words.act}정보`,
    path: kind.paths.select,
    alerts: { refusal: 'messageBox', done },
  } as const;
  const columns: GridColumn<StockTradeRow>[] = [
    { field: names.number.field, header: `${words.act}번호`, width: 105, align: 'center' },
    { field: names.date.field, header: `${words.act}일자`, width: 75, align: 'center', format: dateFormatter },
    { field: 'CUST_NM', header: '거래처' },
    { field: 'PIC_NM', header: '담당자', width: 70 },
    { field: `${names.state.field}_NM`, header: '전표처리', width: 75, align: 'center' },
    { field: 'ETC1', header: '비고1' },
    { field: 'BIZ_NM', header: '사업장', width: 70 },
  ];
  return {
    edit: {
      ...search,
      columns: [...rowColumns, ...columns],
      actions: [
        deleteDocuments<StockTradeRow>({
          label: `${words.act}삭제`,
          key: names.number.field,
          paths: kind.paths,
          steps: (tools) => [confirm, check, exclude('keepTicks'), withoutShortDocuments(tools, table, direction)],
        }),
      ],
    },
    inquiry: { ...search, columns: [positionColumn, ...columns], pageSize: 20 },
  };
}
