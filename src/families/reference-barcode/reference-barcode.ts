import { Component, DestroyRef, computed, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { vibrate } from '../../device/vibration';
import { BarcodeMatch, type Label, type MatchLine, type PickedLine, type Scan } from '../../engine/barcode-match';
import { notEntered } from '../../engine/entries';
import { sameRow } from '../../engine/rows';
import { NumberKind } from '../../services/amount-calc';
import { EnvSettings } from '../../services/env-settings';
import { type DeclaredPage, openedPage } from '../../services/navigation';
import { PageEvents } from '../../services/page-events';
import { DataGrid } from '../data-grid/data-grid';
import type { GridCell, GridColumn } from '../data-grid/grid-column';
import type { HeadTools } from '../document/document-declaration';
import { alwaysInView, positionColumn, rowColumns } from '../document/line-columns';
import { MenuHeader } from '../menu-header/menu-header';
import { PageServices } from '../page-services';
import { type ReferencePosting, postingRun } from '../reference-apply/reference-posting';
import { findLabel } from '../scan-field/label-lookup';
import { ScanField } from '../scan-field/scan-field';
import type { StockHead } from '../stock/stock-head';

interface SourceLine extends PickedLine {
  ETC2: string | null;
}

/** A page that makes a document of picked lines by the labels of the goods. */
interface ReferenceBarcodeDeclaration<Head, Line> {
  title: string;
  /** The number of the document that a line comes from. */
  source: GridColumn<Line>;
  posting: ReferencePosting<Head, Line>;
}

/**
 * Used with the device in one hand and the goods in the other: the scanner's codes go to the chosen line, and what is wrong
 * is red. What was posted leaves the page, so what is on it is what is still to be done.
 */
@Component({
  selector: 'tovi-reference-barcode',
  imports: [DataGrid, IonButton, MenuHeader, ScanField],
  templateUrl: './reference-barcode.html',
  styleUrls: ['../page.css', './reference-barcode.css'],
})
export class ReferenceBarcode<Head extends StockHead, Line extends SourceLine> extends PageServices implements HeadTools<Head> {
  private readonly opened = openedPage();
  private readonly given = this.opened.params as { params: Head; paramsGrid: readonly Line[] };
  protected readonly page = this.opened.declaration as ReferenceBarcodeDeclaration<Head, Line>;
  protected readonly field = viewChild.required(ScanField);
  private readonly grid = viewChild.required<DataGrid<Scan<Line>>>('scanGrid');

  readonly head = signal(this.given.params).asReadonly();
  protected readonly match = new BarcodeMatch(this.given.paramsGrid, this.page.posting.quantity, this.page.source.field as keyof Line);
  protected readonly isPosting = signal(false);
  private readonly run = postingRun<Head, Scan<Line>>(withoutBarcode(this.page.posting), this);
  /** Of the document that an earlier run has begun. */
  private number = '';
  private isPosted = false;

  private readonly chosen = signal<MatchLine<Line> | undefined>(undefined);
  /** The one for which labels are read. */
  protected readonly line = computed(() => {
    const [chosen, lines] = [this.chosen(), this.match.lines()];
    return (chosen && lines.find(sameRow(chosen))) ?? lines[0];
  });
  protected readonly scans = computed(() => (this.line() ? this.match.scansOf(this.line()!) : []));
  /** Said beside the scan field as well: the grid has no room for it among its first columns. */
  protected readonly errors = computed(() => [...new Set(this.scans().map(({ ERR_MSG }) => ERR_MSG))].filter(Boolean).join(' '));

  protected readonly lineColumns = this.initializeGrid();
  protected readonly scanColumns = this.initializeScanGrid();

  constructor() {
    super();
    const events = inject(PageEvents);
    // However the page is left: the one beneath must not offer again what was posted here.
    inject(DestroyRef).onDestroy(() => events.publish('user:recvData', this.isPosted));
  }

  lines(): readonly Line[] {
    return this.match.lines();
  }

  protected choose({ row }: GridCell<MatchLine<Line>>): void {
    this.chosen.set(row);
  }

  protected read(): void {
    this.field().hand((code) => this.setBarcodeInfo(code));
  }

  private async setBarcodeInfo(code: string): Promise<void> {
    const { label, refusal } = await findLabel<Label>(this.dbhelper, code);
    if (!label) {
      await this.messageBox.show(refusal);
      return vibrate();
    }
    const line = this.line();
    if (!line) return this.messageBox.show(`${notEntered}<br>${label.ITM_NM} × ${label.QTY}`);
    const QTY =
      label.ITM_CD === line.ITM_CD ? await this.navigation.openDialog<number>('BarcodeQtyHelpPage', { qty: label.QTY }) : label.QTY;
    if (QTY === undefined) return;
    this.match.add(line, { ...label, QTY, LOT_NO: EnvSettings.LOT_YN === '1' ? label.LOT_NO : '' });
    this.grid().show(this.match.scans().at(-1)!);
  }

  protected async enterQuantity({ row, field }: GridCell<Scan<Line>>): Promise<void> {
    if (field !== this.page.posting.quantity) return;
    const entered = await this.navigation.openDialog<number>('CalculatorPage', { type: NumberKind.QTY });
    if (typeof entered === 'number') this.match.changeQuantity(row, entered);
  }

  protected itmDelete(): void {
    const scans = this.grid().selected();
    if (scans.length) this.match.remove(scans);
    else void this.messageBox.show('삭제할 BARCODE를 선택하시기 바랍니다.');
  }

  /** Codes that are still being looked up belong to it; those that come meanwhile wait. */
  make(): void {
    if (this.isPosting()) return;
    this.isPosting.set(true);
    this.field().queue(() => this.post().finally(() => this.isPosting.set(false)));
  }

  private async post(): Promise<void> {
    if (this.match.lines().some(isWrong)) return this.messageBox.show('NG 항목이 존재합니다.');
    const rows = this.match.rows();
    if (!rows.length) return this.messageBox.show(`${this.page.posting.act}처리할 항목이 존재하지 않습니다.`);
    const posted = await this.run.post(rows, this.number);
    if (!posted) return;
    this.number = posted.number;
    this.isPosted ||= posted.spent.length > 0;
    this.match.removePosted(posted.spent);
    // Labels that were read meanwhile have their turn first: they are still to be posted.
    this.field().queue(async () => {
      if (!this.match.scans().length) await this.navigation.pop();
    });
  }

  private initializeGrid(): GridColumn<MatchLine<Line>>[] {
    const { source, posting } = this.page;
    return [
      positionColumn,
      { field: 'ITM_CD', header: '품번', wrong: isWrong },
      { field: 'ITM_NM', header: '품명', width: 100, wrong: isWrong },
      { field: posting.quantity, header: '수량', type: 'Quantity', wrong: isWrong },
      { ...source, wrong: isWrong },
      { field: 'LINE_NO', header: 'LINE', width: 50, align: 'center', wrong: isWrong },
      { field: 'ETC2', header: '비고2' },
    ];
  }

  private initializeScanGrid(): GridColumn<Scan<Line>>[] {
    const { source, posting } = this.page;
    return [
      ...rowColumns,
      { field: 'BARCODE_NO', header: 'BARCODE', width: 120, wrong: isWrong },
      { field: 'ITM_CD', header: '품번', wrong: isWrong },
      { field: 'ITM_NM', header: '품명', width: 100, wrong: isWrong },
      { ...alwaysInView, field: posting.quantity, header: '수량', type: 'Quantity', wrong: isWrong },
      { field: 'LOT_NO', header: 'LOT NO.', width: 100, wrong: isWrong },
      { ...source, wrong: isWrong },
      { field: 'LINE_NO', header: 'LINE', width: 50, align: 'center', wrong: isWrong },
      { field: 'ERR_MSG', header: '오류검증', width: 100, wrong: isWrong },
    ];
  }
}

const isWrong = ({ IS_OK }: MatchLine<unknown>): boolean => IS_OK === '0';

/** A row may stand for several labels, so it names none. */
const withoutBarcode = <Head, Line>(posting: ReferencePosting<Head, Line>): ReferencePosting<Head, Scan<Line>> => ({
  ...posting,
  record: (scan, head, isFirst) => ({ ...posting.record(scan, head, isFirst), BARCODE_NO: '' }),
});

export const referenceBarcodePage = <Head extends StockHead, Line extends SourceLine>(
  declaration: ReferenceBarcodeDeclaration<Head, Line>,
): DeclaredPage => ({ component: ReferenceBarcode, declaration });
