import { Component, DestroyRef, computed, inject, linkedSignal, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { DocumentLine } from '../../engine/document-kind';
import { type Keyed, keyed, sameRow } from '../../engine/rows';
import { type DeclaredPage, openedPage } from '../../services/navigation';
import { PageEvents } from '../../services/page-events';
import { DataGrid } from '../data-grid/data-grid';
import { type Criteria, type CriterionRows, requestOf, startOf } from '../document-list/criteria';
import { CriteriaForm } from '../document-list/criteria-form';
import type { ListDeclaration } from '../document-list/list-declaration';
import type { DocumentTools } from '../document/document-declaration';
import { LineEditor, type OwnColumn } from '../document/line-editor';
import { MenuHeader } from '../menu-header/menu-header';
import { PageServices } from '../page-services';
import type { StockHead } from '../stock/stock-head';
import { type ReferencePosting, postingRun } from './reference-posting';

/** Only a number from the keypad, or what a button brings, changes a line. */
export type SourceColumn<Head, Line> = Omit<OwnColumn<Head, Line>, 'editable'>;

/** A page that finds open lines of other documents and makes a new document of them. */
export interface ReferenceApplyDeclaration<Head, Line extends object> extends Pick<ListDeclaration<Line>, 'title' | 'caption' | 'path'> {
  /** The head's values narrow the search as well. */
  criteria(head: Head): CriterionRows;
  /** The criterion by which the new document's head can still be changed here. */
  posted?: keyof Head & string;
  columns: readonly SourceColumn<Head, Line>[];
  posting: ReferencePosting<Head, Line>;
  /** The page that matches the ticked lines with labels. */
  barcode?: string;
}

/**
 * Opened with the head of the document that is to be made. The lines go back to the server whole, as it gave them, so the
 * page knows only what it shows. What is still open is read again after each posting.
 */
@Component({
  selector: 'tovi-reference-apply',
  imports: [CriteriaForm, DataGrid, IonButton, MenuHeader],
  templateUrl: './reference-apply.html',
  styleUrl: '../page.css',
})
export class ReferenceApply<Head extends StockHead, Line extends DocumentLine> extends PageServices implements DocumentTools<Head> {
  private readonly events = inject(PageEvents);
  private readonly lifetime = inject(DestroyRef);
  private readonly opened = openedPage();
  protected readonly page = this.opened.declaration as ReferenceApplyDeclaration<Head, Line>;
  private readonly grid = viewChild.required<DataGrid<Keyed<Line>>>(DataGrid);

  protected readonly fields = this.page.criteria(this.opened.params as Head);
  protected readonly criteria = signal(startOf(this.fields, this.common));
  readonly head = computed(() => this.headWith(this.criteria()), { equal: isAlike });
  readonly lineHead = this.head;
  readonly lines = signal<readonly Keyed<Line>[]>([]);
  protected readonly editor = new LineEditor<Head, Line>(this, this.page.columns, this.lines);
  /** Of a document that was made without all of its lines: the others still belong to it, as long as its head is theirs. */
  private readonly number = linkedSignal({ source: this.head, computation: () => '' });
  private readonly run = postingRun(this.page.posting, this);

  /** Other criteria, other lines: the list is emptied until the next search. */
  protected inputChange(): void {
    this.lines.set([]);
  }

  async selectData(): Promise<void> {
    const lines = await this.dbhelper.select<Line>(this.page.path, requestOf(this.fields, this.criteria()));
    this.lines.set(lines.map(keyed));
  }

  async make(): Promise<void> {
    const lines = await this.ticked();
    const posted = lines && (await this.run.post(lines, this.number()));
    if (!posted) return;
    this.number.set(posted.spent.length < lines.length ? posted.number : '');
    await this.selectData();
  }

  async barcodeApply(): Promise<void> {
    const lines = await this.ticked();
    if (!lines) return;
    if (!(await this.navigation.push(this.page.barcode!, { params: this.head(), paramsGrid: lines }))) return;
    this.events.once<boolean>('user:recvData', this.lifetime, (isMade) => {
      if (isMade) void this.selectData();
    });
  }

  warn(message: string): void {
    void this.messageBox.show(message);
  }

  warnLine(message: string): void {
    void this.messageBox.show(message);
  }

  private headWith(criteria: Criteria): Head {
    const head = this.opened.params as Head;
    const { posted } = this.page;
    return posted ? { ...head, [posted]: criteria[posted] } : head;
  }

  private async ticked(): Promise<readonly Keyed<Line>[] | undefined> {
    if (!(await this.editor.areIn())) return undefined;
    const ticked = this.grid().selected();
    const lines = this.lines().filter((line) => ticked.some(sameRow(line)));
    if (lines.length) return lines;
    this.warn(`${this.page.posting.act}품목을 선택하시기 바랍니다.`);
    return undefined;
  }
}

const isAlike = (one: object, other: object): boolean => JSON.stringify(one) === JSON.stringify(other);

export const referenceApplyPage = <Head extends StockHead, Line extends DocumentLine>(
  declaration: ReferenceApplyDeclaration<Head, Line>,
): DeclaredPage => ({ component: ReferenceApply, declaration });
