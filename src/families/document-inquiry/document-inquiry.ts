import { Component, inject, signal } from '@angular/core';
import type { DocumentLine } from '../../engine/document-kind';
import { type Keyed, keyed } from '../../engine/rows';
import { CommonService } from '../../services/common-service';
import { DbHelper } from '../../services/db-helper';
import { type DeclaredPage, openedPage } from '../../services/navigation';
import { DataGrid } from '../data-grid/data-grid';
import type { GridColumn } from '../data-grid/grid-column';
import type { DocumentDeclaration, LineColumn } from '../document/document-declaration';
import { FieldForm } from '../field-form/field-form';
import { MenuHeader } from '../menu-header/menu-header';
import { Tabs } from '../tabs/tabs';

type InquiryDeclaration<Head extends object, Line extends DocumentLine, Row> = Pick<
  DocumentDeclaration<Head, Line, Row>,
  'title' | 'labels' | 'kind' | 'open' | 'head' | 'columns'
>;

/** One document to read: its head from the list's row, its lines from the server. Nothing on it can be changed. */
@Component({
  selector: 'tovi-document-inquiry',
  imports: [DataGrid, FieldForm, MenuHeader, Tabs],
  template: `
    <menu-header [title]="page.title" [favorHidden]="true" />
    @if (labels.length) {
      <tovi-tabs [labels]="labels" />
    }
    <tovi-field-form [rows]="page.head" [values]="head" [readOnly]="true" />
    <div class="caption">
      <h2>품목정보</h2>
    </div>
    <tovi-grid [columns]="columns" [rows]="lines()" />
  `,
  styleUrl: '../page.css',
})
export class DocumentInquiry<Head extends object, Line extends DocumentLine> {
  private readonly dbhelper = inject(DbHelper);

  private readonly opened = openedPage();
  protected readonly page = this.opened.declaration as InquiryDeclaration<Head, Line, unknown>;
  protected readonly labels = this.page.labels?.(this.opened.params) ?? [];
  protected readonly head = this.page.open(this.opened.params, inject(CommonService));
  protected readonly columns = this.page.columns.filter(({ field }) => field !== 'CHK').map(toRead);
  protected readonly lines = signal<readonly Keyed<Line>[]>([]);

  constructor() {
    void this.selectData();
  }

  private async selectData(): Promise<void> {
    const { number, paths } = this.page.kind;
    const lines = await this.dbhelper.select<Line>(paths.select, { [number.field]: this.head[number.head], GUBUN: 'DETAIL' });
    this.lines.set(lines.map(keyed));
  }
}

/** The column without anything that acts. A cell that is only read needs less room. */
function toRead<Head, Line>(column: LineColumn<Head, Line>): GridColumn<Line> {
  const { button, hasButtons, choices, editable, usable, code, isItem, search, clear, follow, keypad, ...shown } = column;
  const isTotal = shown.type === 'Amt' || (shown.type === 'AmtKor' && !keypad);
  if (isTotal || (button && !isItem)) return { ...shown, width: 75 };
  return shown.type ? { ...shown, width: 70 } : shown;
}

export const inquiryDetailPage = <Head extends object, Line extends DocumentLine, Row>(
  declaration: InquiryDeclaration<Head, Line, Row>,
): DeclaredPage => ({ component: DocumentInquiry, declaration });
