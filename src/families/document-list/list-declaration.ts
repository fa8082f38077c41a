import type { CommonService } from '../../services/common-service';
import type { ControlHelper } from '../../services/control-helper';
import type { LookupRow, MultiLookupResult } from '../../services/help-dialog-types';
import type { Keyed } from '../../engine/rows';
import type { GridColumn } from '../data-grid/grid-column';
import type { FormField, FormRow } from '../field-form/form-field';
import type { PageServices } from '../page-services';

/** A page that finds documents by criteria: an inquiry, or with ticks and actions an edit list. */
export interface ListDeclaration<Criteria extends object, Row extends object> {
  title: string;
  /** Stands above the list. */
  caption: string;
  open(common: CommonService): Criteria;
  criteria: readonly FormRow<CriterionField<Criteria>>[];
  path: string;
  params(criteria: Criteria): object;
  columns: readonly GridColumn<Row>[];
  pageSize?: number;
  /** The page that a tap on a row opens. */
  detail: string;
  /** Which box says what: the app's own, or the web view's, which holds everything until it is closed. */
  alerts: { missing?: AlertBox; refusal: AlertBox; done: AlertBox };
  /** Buttons under the list. */
  actions?: readonly ListAction<Row, NoInfer<Criteria>>[];
}

export type AlertBox = 'messageBox' | 'systemAlert';

export interface CriterionField<Criteria> extends FormField<Criteria> {
  lookup?(controlhelper: ControlHelper, criteria: Criteria): Promise<MultiLookupResult | LookupRow | undefined>;
  /** Must be filled before the lookup opens. */
  needs?: readonly { field: keyof Criteria & string; message: string }[];
  /** Said when the search lacks this field. */
  missing?: string;
  /** Another value leaves the rows that were found. */
  keepsRows?: boolean;
  /** What else changes with another value. */
  follow?(criteria: Criteria): Partial<Criteria>;
  /** Nothing does when the value is only taken away. */
  clearedAlone?: boolean;
}

export interface ListAction<Row, Criteria = unknown> {
  label: string;
  color?: 'danger';
  shown?(): boolean;
  run(list: ListTools<Row, Criteria>): Promise<void>;
}

/** What an action of a list may use. Nothing here acts when no row is ticked. */
export interface ListTools<Row, Criteria = unknown> extends Pick<PageServices, 'common' | 'dbhelper' | 'endQtyHelper' | 'messageBox'> {
  criteria(): Criteria;
  ticked(): readonly Keyed<Row>[];
  tick(rows: readonly Keyed<Row>[]): void;
  changeRows(rows: readonly Keyed<Row>[], changes: Partial<Row>): void;
  removeRows(rows: readonly Keyed<Row>[]): void;
  refuse(message: string): void;
  done(message: string): void;
}
