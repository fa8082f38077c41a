import { Component, ElementRef, computed, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular';
import { systemAlert } from '../../device/system-alert';
import { isBlank } from '../../engine/blank-line';
import { BusinessDocument } from '../../engine/business-document';
import { deleteTicked } from '../../engine/delete-flow';
import type { DocumentLine } from '../../engine/document-kind';
import type { Keyed } from '../../engine/rows';
import { CommonService } from '../../services/common-service';
import { ControlHelper } from '../../services/control-helper';
import { DbHelper } from '../../services/db-helper';
import { GridHelper } from '../../services/grid-helper';
import { MessageBox } from '../../services/message-box';
import { Navigation, openedPage } from '../../services/navigation';
import { PageEvents } from '../../services/page-events';
import { StockCheckService } from '../../services/stock-check-service';
import { DataGrid } from '../data-grid/data-grid';
import type { GridCell, GridColumn, GridEdit } from '../data-grid/grid-column';
import { DatePicker } from '../date-picker/date-picker';
import { FieldForm } from '../field-form/field-form';
import type { FieldChange } from '../field-form/form-field';
import { MenuHeader } from '../menu-header/menu-header';
import type { BarcodeItemRow, DocumentDeclaration, DocumentTools, HeadField, LineColumn } from './document-declaration';

/**
 * The page on which a document is entered, or an existing one changed: head, line grid, barcode entry, line delete. There
 * is no save button: what changes is sent at once. What a kind does its own way is in the page's declaration.
 */
@Component({
  selector: 'tovi-document-form',
  imports: [DataGrid, FieldForm, IonButton, MenuHeader],
  templateUrl: './document-form.html',
  styleUrl: '../page.css',
})
export class DocumentForm<Head extends object, Line extends DocumentLine> implements DocumentTools<Head> {
  readonly controlhelper = inject(ControlHelper);
  readonly gridhelper = inject(GridHelper);
  readonly dbhelper = inject(DbHelper);
  readonly endQtyHelper = inject(StockCheckService);
  readonly messageBox = inject(MessageBox);
  readonly datePickerProvider = inject(DatePicker);
  readonly common = inject(CommonService);
  private readonly navigation = inject(Navigation);
  private readonly events = inject(PageEvents);

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly opened = openedPage();
  protected readonly page = this.opened.declaration as DocumentDeclaration<Head, Line>;

  private readonly grid = viewChild.required<DataGrid<Keyed<Line>>>(DataGrid);

  protected readonly document = signal(this.start(this.page.open(this.opened.params, this.common)));
  readonly head = computed(() => this.document().head());
  protected readonly columns = this.initializeGrid();

  constructor() {
    if (this.document().number()) void this.document().reload();
  }

  editDisableYn(): boolean {
    return this.document().locked();
  }

  /** The button of a head field: its lookup, or the calendar. */
  async openHelpDialog(field: HeadField<Head>): Promise<void> {
    const missing = field.needs?.find(({ field: other }) => isEmpty(this.head()[other]));
    if (missing) return this.warn(missing.message, missing.field);
    const value = field.control === 'date' ? await this.datePickerProvider.pick() : await field.lookup!(this);
    if (value) await this.changeHead(field, value);
  }

  clearValue(field: HeadField<Head>): Promise<void> {
    return this.changeHead(field, { cd: '', nm: '' });
  }

  protected changed({ field, value }: FieldChange<Head>): Promise<void> | void {
    if (field.control === 'choice') return this.changeHead(field, value);
    this.document().changeHead({ [field.name]: value } as Partial<Head>);
  }

  /** The remark is saved when its field is left, if the server holds another one. */
  protected onBlur(): void {
    if (this.document().headDiffers(this.page.kind.memo)) this.document().saveHead();
  }

  /** Enter in the last field of the head goes on to the lines. */
  protected lastControlKeydown(): void {
    const [first] = this.document().lines();
    if (first) this.grid().focus(first, 'ITM_NM', 'CHK');
  }

  /** Tells what the head lacks before lines can be entered. */
  requireInputCheck(): boolean {
    const { head, headMissing, lineDefaults } = this.page;
    const missing = (rows: readonly (readonly HeadField<Head>[])[] = []) =>
      rows.flat().find((field) => field.required && isEmpty(this.head()[field.name]));
    const field = missing(head) ?? missing(lineDefaults?.fields);
    if (!field) return true;
    this.warn(missing(head) ? headMissing : lineDefaults!.missing, field.name);
    return false;
  }

  warn(message: string, name: keyof Head & string): void {
    const field = [...this.page.head, ...(this.page.lineDefaults?.fields ?? [])].flat().find((other) => other.name === name);
    void this.controlhelper.requireCtrlAlertMsg(message, this.host.querySelector<HTMLElement>(`#${field?.id}`));
  }

  warnLine(message: string, line: DocumentLine, field: string): void {
    void this.messageBox.show(message);
    this.grid().focus(line as Keyed<Line>, field, field === 'ITM_NM' ? 'CHK' : field);
  }

  async openBarcodeHelpDialog(auto = false): Promise<void> {
    const document = this.document();
    const { barcode } = this.page;
    if (document.locked() || !this.requireInputCheck() || !(await document.isRead())) return;
    const dialog = auto ? this.common.barcodeAutoPage : this.common.barcodeManualPage;
    const request = { params: barcode.params(document.head()), params2: barcode.stock?.(document.head()) };
    const items = await this.navigation.openDialog<BarcodeItemRow[]>(dialog, request);
    if (items?.length) await this.barcodeSave(document, items);
  }

  /** A document without a number gets it from the first item; the others follow under that number, a little apart. */
  private async barcodeSave(document: BusinessDocument<Head, Line>, items: readonly BarcodeItemRow[]): Promise<void> {
    let saved: Promise<boolean> | undefined;
    for (const item of items) {
      const creates = !document.number();
      if (saved && !creates) await this.common.delay();
      if (!document.isOpen()) return;
      saved = document.enterLine({ ...this.page.kind.newLine(), ...this.page.barcode.line(item, document.head()) });
      if (creates && !(await saved)) return;
    }
    await saved;
    const blank = document.lines().at(-1);
    if (blank && document.isOpen()) this.grid().focus(blank, 'ITM_NM', 'CHK');
  }

  protected async search({ row, field }: GridCell<Keyed<Line>>): Promise<void> {
    const document = this.document();
    const column = this.columnOf(field);
    if (!(await this.mayChange(document, row, column))) return;
    const changes = await column.search!(this, row);
    if (changes) this.changeLine(document, row, column, changes);
  }

  protected clear({ row, field }: GridCell<Keyed<Line>>): void {
    const column = this.columnOf(field);
    if (this.isUsable(row, column)) this.changeLine(this.document(), row, column, column.clear!);
  }

  protected edit({ row, field, value }: GridEdit<Keyed<Line>>): void {
    const column = this.columnOf(field);
    const changes = { [field]: value } as Partial<Line>;
    this.changeLine(this.document(), row, column, { ...changes, ...column.follow?.({ ...row, ...changes }, this.head()) });
  }

  /** A tap on a number opens the calculator. */
  protected async enterNumber({ row, field }: GridCell<Keyed<Line>>): Promise<void> {
    const document = this.document();
    const column = this.columnOf(field);
    const { keypad } = column;
    if (!keypad || !(await this.mayChange(document, row, column))) return;
    const entered = await this.navigation.openDialog<number>('CalculatorPage', { type: keypad.kind });
    if (typeof entered !== 'number' || (keypad.accepts && !(await keypad.accepts(this, row, entered)))) return;

    const line = document.latest(row);
    if (!line || !document.isOpen()) return;
    document.changeLine(line, keypad.write(line, entered, document.head()));
    document.saveLine(line);
    this.grid().focus(line, keypad.next, keypad.inView);
  }

  async itmDelete(): Promise<void> {
    const document = this.document();
    if (document.locked()) return;
    const { kind, deletion } = this.page;
    const { replies } = deletion;
    this.grid().select(this.grid().selected().filter((line) => line.ITM_LINE_NO));
    await document.settled();
    await deleteTicked<Keyed<Line>>({
      steps: deletion.steps(this),
      ticked: () => this.grid().selected().filter((line) => line.ITM_LINE_NO),
      select: (lines) => this.grid().select(lines),
      key: 'ITM_LINE_NO',
      paths: kind.paths,
      params: (lines) => ({ [kind.number.field]: document.number(), ITM_LINE_NO: lines, GUBUN: 'DETAIL' }),
      refused: (code, words) => document.refuse(replies.codes[code] ?? replies.other, words),
      failed: (failure) => document.refuse(replies.failed, failure),
      tell: (message) => void this.messageBox.show(message),
      done: (message) => void this.messageBox.show(message),
      deleted: (lines) => document.removeLines(lines),
      server: this.dbhelper,
      user: this.messageBox,
      systemAlert,
    });
  }

  /** Leaves when every save has been answered: what the list shows next must be true. */
  readonly close = async (): Promise<void> => {
    const document = this.document();
    this.messageBox.showLoading(this.messageBox.loadType.PROCESS);
    await document.settled();
    this.messageBox.closeLoading();
    await this.navigation.pop();
    if (this.page.handBack) this.events.publish('user:sendData', this.page.handBack(document.head()));
  };

  private start(head: Head): BusinessDocument<Head, Line> {
    return new BusinessDocument(this.page.kind, head, {
      server: this.dbhelper,
      user: this.messageBox,
      replies: this.page.replies,
      defaults: () => this.page.open(this.opened.params, this.common),
      fromLines: this.page.lineDefaults?.fromLines,
      reset: () => this.document.set(this.start(this.page.kind.emptyHead)),
      saved: (line, first) => {
        if (first && this.navigation.opened().at(-1) === this.opened) this.grid().focus(line, this.page.quantity);
      },
    });
  }

  private initializeGrid(): GridColumn<Keyed<Line>>[] {
    return this.page.columns.map((column) => ({
      ...column,
      editable: column.editable && ((line) => !this.editDisableYn() && column.editable!(line, this.head())),
    }));
  }

  /** Another pick of the same code changes nothing. */
  private async changeHead(field: HeadField<Head>, value: unknown): Promise<void> {
    const document = this.document();
    const head = document.head();
    if (document.locked() || codeOf(value) === codeOf(head[field.name])) return;
    const changes = { [field.name]: value } as Partial<Head>;
    const changed = { ...head, ...changes, ...field.follow?.({ ...head, ...changes }) };
    const more = field.accepts ? await field.accepts(this, changed) : {};
    if (!more) return;
    document.changeHead({ ...changed, ...more });
    if (field.effect !== 'none') this.inputChange(document, field.effect === 'priceLines');
  }

  /** Sends a change of the head; with another tax type every line has other amounts, so all go again. */
  private inputChange(document: BusinessDocument<Head, Line>, vatChanged = false): void {
    const lines = document.lines().filter((line) => !isBlank(line));
    if (!vatChanged || !lines.length) return document.saveHead();
    for (const line of lines) {
      document.changeLine(line, this.page.reprice!(line, document.head()));
      document.saveLine(line, true);
    }
  }

  /** Another pick of the same code changes nothing here either. */
  private changeLine(document: BusinessDocument<Head, Line>, row: Keyed<Line>, column: LineColumn<Head, Line>, changes: Partial<Line>): void {
    const line = document.latest(row);
    const code = column.code ?? (column.field as keyof Line);
    if (!line || !document.isOpen() || String(line[code] ?? '') === String(changes[code] ?? '')) return;
    document.changeLine(line, changes);
    document.saveLine(line);
  }

  private async mayChange(document: BusinessDocument<Head, Line>, line: Keyed<Line>, column: LineColumn<Head, Line>): Promise<boolean> {
    if (!this.isUsable(line, column)) return false;
    if (column.isItem) return this.requireInputCheck() && document.isRead();
    if (line.ITM_CD) return document.isRead();
    this.warnLine('품목을 입력하세요.', line, 'ITM_NM');
    return false;
  }

  private isUsable(line: Keyed<Line>, column: LineColumn<Head, Line>): boolean {
    return !this.editDisableYn() && (column.usable?.(line, this.head()) ?? true);
  }

  private columnOf(field: string): LineColumn<Head, Line> {
    return this.page.columns.find((column) => column.field === field)!;
  }
}

const codeOf = (value: unknown): string => String((value as { cd?: string } | undefined)?.cd ?? value ?? '');

const isEmpty = (value: unknown): boolean => !((value as { nm?: string } | undefined)?.nm ?? value);
