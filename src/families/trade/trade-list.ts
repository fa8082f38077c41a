import type { DeleteStep } from '../../engine/delete-flow';
import type { Keyed } from '../../engine/rows';
import { dateFormatter } from '../../services/grid-helper';
import type { GridColumn } from '../data-grid/grid-column';
import { type CriterionRows, bizCriterion, custCriterion, periodCriteria, picCriterion, stateCriterion } from '../document-list/criteria';
import { deleteDocuments } from '../document-list/list-actions';
import type { ListAction, ListDeclaration, ListTools } from '../document-list/list-declaration';
import { positionColumn, rowColumns } from '../document/line-columns';
import type { TradeFields } from './trade-head';

/** A kind with a partner, as far as its lists go. The rows are `Row`s. */
interface TradeKind<Row extends object> {
  fields: TradeFields;
  kind: { paths: Record<'select' | 'deleteCheck' | 'delete', string> };
  inquiry: { open(row: Row, ...more: never[]): object };
}

export interface TradeList<Row extends object> extends Pick<ListDeclaration<never>, 'alerts'> {
  /** What the pages call the period and the states that they search for. */
  from: string;
  to: string;
  states: readonly string[];
  /** What else they are searched by. */
  criteria?: CriterionRows<keyof Row & string>;
  /** How ticked documents are deleted. */
  deletion(list: ListTools<Row>): readonly DeleteStep<Keyed<Row>>[];
}

type Page<Row extends object> = Omit<ListDeclaration<Row>, 'title' | 'detail'>;

/** The edit list and the inquiry of a kind, but for their titles and the pages that they open. */
export function tradeList<Row extends object>(
  { fields, kind }: TradeKind<Row>,
  { from, to, states, criteria = [], alerts, deletion }: TradeList<Row>,
): { edit: Page<Row> & { actions: readonly ListAction<Row>[] }; inquiry: Omit<Page<Row>, 'actions'> } {
  const { word, number, date, remarks } = fields;
  const [state, further] = fields.states.map(({ field, label, names }, at) => stateCriterion(states[at]!, label, field, names));
  const search = {
    criteria: [
      further ? [bizCriterion, state!, further] : [bizCriterion, state!],
      periodCriteria(from, to, `${word}일자`),
      [custCriterion, picCriterion],
      ...criteria,
    ] satisfies CriterionRows,
    caption: `${word}정보`,
    path: kind.paths.select,
    alerts,
  };
  const columns = [
    { field: number.field, header: `${word}번호`, width: 105, align: 'center' },
    { field: date.field, header: `${word}일자`, width: 75, align: 'center', format: dateFormatter },
    { field: 'CUST_NM', header: '거래처' },
    { field: 'PIC_NM', header: '담당자', width: 70 },
    ...fields.states.map(({ field, label }) => ({ field: `${field}_NM`, header: label, width: 75, align: 'center' })),
    { field: remarks.head, header: '비고1' },
    { field: 'BIZ_NM', header: '사업장', width: 70 },
  ] as GridColumn<Row>[];
  return {
    edit: {
      ...search,
      columns: [...rowColumns, ...columns],
      actions: [
        deleteDocuments<Row>({ label: `${word}삭제`, key: number.field as keyof Row & string, paths: kind.paths, steps: deletion }),
      ],
    },
    inquiry: { ...search, columns: [positionColumn, ...columns], pageSize: 20 },
  };
}
