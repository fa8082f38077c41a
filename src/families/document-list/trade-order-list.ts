/*
 * Derives two page declarations and a delete action from one description of an order kind. Both
 * pages share the search, the caption, the alerts and the middle columns; they differ in their
 * leading columns, and the inquiry also sets a page size. The delete action is returned beside the
 * pages and not built into the edit list, so the caller has to put it among a page's actions.
 */
import type { DeleteStep } from '../../engine/delete-flow';
import type { Keyed } from '../../engine/rows';
import { dateFormatter } from '../../services/grid-helper';
import type { GridColumn } from '../data-grid/grid-column';
import { positionColumn, rowColumns } from '../document/line-columns';
import type { OrderRow, TradeOrder } from '../document/trade-order';
import { deleteDocuments } from './list-actions';
import type { ListAction, ListDeclaration } from './list-declaration';
import { type TradeCriteria, tradeSearch } from './trade-search';

interface TradeOrderList<Criterion extends string> {
  /** What the pages call the period that they search for. */
  from: Criterion;
  to: Criterion;
  /** How ticked orders are deleted. */
  deletion: readonly DeleteStep<Keyed<OrderRow>>[];
}

/**
 * The caller must add the title and the detail page before this is a full declaration.
 */
type Page<Criterion extends string, Row extends object> = Omit<ListDeclaration<TradeCriteria<Criterion>, Row>, 'title' | 'detail'>;

/** The edit list and the inquiry of a kind, but for their titles and the pages that they open. */
export function tradeOrderList<Name extends string, State extends string, Criterion extends string>(
  order: TradeOrder<Name, State>,
  list: TradeOrderList<Criterion>,
): {
  edit: Page<Criterion, OrderRow<Name, State>>;
  inquiry: Page<Criterion, OrderRow<Name, State>>;
  deletion: ListAction<OrderRow<Name, State>>;
};
/**
 * Callers see only the signature above, which ties the rows to the kind's own names; in here these
 * are plain strings.
 */
export function tradeOrderList({ declared, kind }: TradeOrder, { from, to, deletion }: TradeOrderList<string>) {
  const { word, names } = declared;
  const { number, date, states } = names;
  // `as const` keeps the box names as literals; widened to string they wouldn't fit AlertBox.
  const search = {
    ...tradeSearch({
      from,
      to,
      date: `${word}일자`,
      states: states.map(({ head, field, label, names }) => ({ name: head, field, label, states: names })),
    }),
    caption: `${word}정보`,
    path: kind.paths.select,
    alerts: { refusal: 'systemAlert', done: 'messageBox' },
  } as const;
  // The kind's word makes the first headers: '주문' gives '주문번호' and '주문일자'. Each state adds a
  // column between person and memo that reads the field with _NM appended, so a state field X
  // needs X_NM in the rows.
  const columns: GridColumn<OrderRow>[] = [
    { field: number.field, header: `${word}번호`, width: 105, align: 'center' },
    { field: date.field, header: `${word}일자`, width: 75, align: 'center', format: dateFormatter },
    { field: 'CUST_NM', header: '거래처' },
    { field: 'PIC_NM', header: '담당자', width: 70 },
    ...states.map(({ field, label }) => ({ field: `${field}_NM`, header: label, width: 75, align: 'center' }) as const),
    { field: 'MEMO', header: '비고1' },
    { field: 'BIZ_NM', header: '사업장', width: 70 },
  ];
  return {
    edit: { ...search, columns: [...rowColumns, ...columns] },
    inquiry: { ...search, columns: [positionColumn, ...columns], pageSize: 20 },
    deletion: deleteDocuments<OrderRow>({ label: `${word}삭제`, key: number.field, paths: kind.paths, steps: () => deletion }),
  };
}
