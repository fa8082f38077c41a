/*
 * Runs a list page from the declaration that the opened page carries. A search turns the chosen
 * criteria into a request, and its reply fills the `rows` signal. The ticks live in the grid and
 * are read from it on demand. Through ListTools an action reads them, then changes or removes rows
 * in the signal, so the list follows without a new search.
 */
import { Component, DestroyRef, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { systemAlert } from '../../device/system-alert';
import { type Keyed, keyed, sameRow } from '../../engine/rows';
import { type DeclaredPage, openedPage } from '../../services/navigation';
import { PageEvents } from '../../services/page-events';
import { DataGrid } from '../data-grid/data-grid';
import type { GridCell } from '../data-grid/grid-column';
import { textOf } from '../field-form/form-field';
import { MenuHeader } from '../menu-header/menu-header';
import { PageServices } from '../page-services';
import { type Criterion, requestOf, startOf } from './criteria';
import { CriteriaForm } from './criteria-form';
import type { AlertBox, ListDeclaration, ListTools } from './list-declaration';

/** Criteria, a search, and the documents found: a tap opens one, the buttons below work on the ticked ones. */
@Component({
  selector: 'tovi-document-list',
  imports: [CriteriaForm, DataGrid, IonButton, MenuHeader],
  templateUrl: './document-list.html',
  styleUrl: '../page.css',
})
export class DocumentList<Row extends object> extends PageServices implements ListTools<Row> {
  private readonly events = inject(PageEvents);
  private readonly lifetime = inject(DestroyRef);

  /**
   * Must stay above `criteria`, `actions` and `hasTicks`: field initializers run from top to
   * bottom, and those three read it. The cast isn't checked at run time.
   */
  protected readonly page = openedPage().declaration as ListDeclaration<Row>;
  /**
   * Reading a required view child throws until the view exists, so `ticked` and `tick` can't be
   * used during construction.
   */
  private readonly grid = viewChild.required<DataGrid<Keyed<Row>>>(DataGrid);

  protected readonly criteria = signal(startOf(this.page.criteria, this.common));
  protected readonly rows = signal<readonly Keyed<Row>[]>([]);
  /**
   * `shown` is asked once, when the page is created; a later change of its answer doesn't add or
   * remove a button. An action without `shown` stays.
   */
  protected readonly actions = this.page.actions?.filter(({ shown }) => shown?.() ?? true) ?? [];
  private readonly hasTicks = this.page.columns.some(({ field }) => field === 'CHK');

  /** Other criteria, other documents: the list is emptied until the next search. */
  protected inputChange(): void {
    this.rows.set([]);
  }

  async selectData(): Promise<void> {
    // GUBUN comes after the spread, so it wins over a criterion that sends the same name.
    const rows = await this.dbhelper.select<Row>(this.page.path, { ...requestOf(this.page.criteria, this.criteria()), GUBUN: 'HEAD' });
    this.rows.set(rows.map(keyed));
  }

  /** The detail page gives its head back when it is left; the row shows it without a new search. */
  protected async open({ row, field }: GridCell<Keyed<Row>>): Promise<void> {
    // Where rows can be ticked, a tap on these two cells is no wish to open the document. Without
    // a CHK column, a tap on SEQ opens it too.
    if (this.hasTicks && (field === 'CHK' || field === 'SEQ')) return;
    // A second tap on another row opens nothing: what comes back belongs to the first.
    if (await this.navigation.push(this.page.detail, row)) {
      this.events.once<Partial<Row>>('user:sendData', this.lifetime, (changes) => this.changeRows([row], changes));
    }
  }

  chosen({ name }: Criterion): string {
    return textOf(this.criteria()[name]);
  }

  ticked(): readonly Keyed<Row>[] {
    return this.grid().selected();
  }

  tick(rows: readonly Keyed<Row>[]): void {
    this.grid().select(rows);
  }

  /**
   * Changed rows become new objects and the others keep their identity; the order stays. A row
   * that is no longer in the list is passed over.
   */
  changeRows(rows: readonly Keyed<Row>[], changes: Partial<Row>): void {
    this.rows.update((all) => all.map((row) => (rows.some(sameRow(row)) ? { ...row, ...changes } : row)));
  }

  removeRows(rows: readonly Keyed<Row>[]): void {
    this.rows.update((all) => all.filter((row) => !rows.some(sameRow(row))));
  }

  /**
   * With missing 'messageBox' and refusal 'systemAlert' the warning goes to the message box;
   * without `missing` it goes where refusals go.
   */
  protected warn(message: string): void {
    const { missing, refusal } = this.page.alerts;
    this.say(missing ?? refusal, message);
  }

  override refuse(message: string): void {
    this.say(this.page.alerts.refusal, message);
  }

  done(message: string): void {
    this.say(this.page.alerts.done, message);
  }

  /**
   * The message box isn't awaited, so the caller goes on at once.
   */
  private say(box: AlertBox, message: string): void {
    if (box === 'systemAlert') systemAlert(message);
    else void this.messageBox.show(message);
  }
}

export const listPage = <Row extends object>(declaration: ListDeclaration<Row>): DeclaredPage => ({ component: DocumentList, declaration });
