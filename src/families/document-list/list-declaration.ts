import type { Keyed } from '../../engine/rows';
import type { GridColumn } from '../data-grid/grid-column';
import type { PageServices } from '../page-services';
import type { Criterion, CriterionRows } from './criteria';

/** A page that finds documents by criteria: an inquiry, or with ticks and actions an edit list. */
export interface ListDeclaration<Row extends object> {
  title: string;
  /** Stands above the list. */
  caption: string;
  criteria: CriterionRows;
  path: string;
  columns: readonly GridColumn<Row>[];
  pageSize?: number;
  /** The page that a tap on a row opens. */
  detail: string;
  /** Which box says what: the app's own, or the web view's, which holds everything until it is closed. */
  alerts: { missing?: AlertBox; refusal: AlertBox; done: AlertBox };
  /** Buttons under the list. */
  actions?: readonly ListAction<Row>[];
}

export type AlertBox = 'messageBox' | 'systemAlert';

export interface ListAction<Row> {
  label: string;
  color?: 'danger';
  shown?(): boolean;
  run(list: ListTools<Row>): Promise<void>;
}

/** What an action of a list may use. Nothing here acts when no row is ticked. */
export interface ListTools<Row> extends Pick<PageServices, 'common' | 'dbhelper' | 'endQtyHelper' | 'messageBox'> {
  /** What is chosen in one of the list's criteria, as the form shows it. */
  chosen(criterion: Criterion): string;
  ticked(): readonly Keyed<Row>[];
  tick(rows: readonly Keyed<Row>[]): void;
  changeRows(rows: readonly Keyed<Row>[], changes: Partial<Row>): void;
  removeRows(rows: readonly Keyed<Row>[]): void;
  refuse(message: string): void;
  done(message: string): void;
}
