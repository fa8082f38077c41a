import { Component, inject, input, output, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { type Keyed, keyed, sameRow } from '../../../engine/rows';
import { DataGrid } from '../../../families/data-grid/data-grid';
import type { GridCell, GridColumn } from '../../../families/data-grid/grid-column';
import type { BarcodeItemRow } from '../../../families/document/document-declaration';
import { findLabel } from '../../../families/scan-field/label-lookup';
import { ScanField } from '../../../families/scan-field/scan-field';
import { vatIncluded } from '../../../families/trade/trade-columns';
import { AmountCalc, NumberKind, exact, numberOf } from '../../../services/amount-calc';
import { DbHelper } from '../../../services/db-helper';
import { numberFormatter } from '../../../services/grid-helper';
import type { HelpDialogCodes } from '../../../services/help-dialog-types';
import { MessageBox } from '../../../services/message-box';
import { pageParams } from '../../../services/navigation';
import { type EndQtyCheckRequest, StockCheckService } from '../../../services/stock-check-service';
import { DlgHeader } from '../dlg-header/dlg-header';

export interface BarcodeEntryParams {
  /** Conditions of the lookup: customer, unit price type and so on. The dialog adds the barcode. */
  params?: Partial<HelpDialogCodes>;
  /** Present: the stock must suffice for the items. */
  params2?: EndQtyCheckRequest;
}

type Row = Keyed<BarcodeItemRow>;

/** What both barcode dialogs are made of. They differ in what stands beside the scan field, and in when a code is looked up. */
@Component({
  selector: 'barcode-entry',
  imports: [DataGrid, DlgHeader, IonButton, ScanField],
  templateUrl: './barcode-entry.html',
  styleUrls: ['../../../families/page.css', './barcode-entry.css'],
})
export class BarcodeEntry {
  private readonly dialog = inject(IonModalToken);
  private readonly dbHelper = inject(DbHelper);
  private readonly messageBox = inject(MessageBox);
  private readonly endQtyHelper = inject(StockCheckService);
  private readonly field = viewChild.required(ScanField);
  private readonly grid = viewChild.required<DataGrid<Row>>(DataGrid);

  readonly title = input.required<string>();
  /** The scan field holds a complete code. */
  readonly scanned = output();

  private readonly opener = pageParams<BarcodeEntryParams>();
  protected readonly rows = signal<readonly Row[]>([]);
  protected readonly columns: readonly GridColumn<Row>[] = [
    { field: 'ITM_CD', header: '품번', width: 52 },
    { field: 'ITM_NM', header: '품명', width: 84, grows: true },
    { field: 'STD', header: '규격', width: 42 },
    { field: 'UNIT_NM', header: '단위', width: 38, align: 'center' },
    { field: 'QTY', header: '수량', width: 58, align: 'right', format: numberFormatter, pinned: 'right' },
    { field: 'PLUS', header: '+', pinned: 'right' },
    { field: 'MINUS', header: '-', pinned: 'right' },
    { field: 'DELETE', header: '삭제', pinned: 'right' },
  ];

  /** Looks up what the scan field holds. A count says how many boxes of it there are. */
  add(count?: number): void {
    this.field().hand((barcode) => this.setBarcodeInfo(barcode, count));
  }

  protected change({ row, field }: GridCell<Row>): void {
    if (field === 'DELETE') this.rows.update((rows) => rows.filter((other) => !sameRow(row)(other)));
    if (field === 'PLUS') this.changeQuantity(row, 1);
    if (field === 'MINUS') this.changeQuantity(row, -1);
  }

  /** Whatever is scanned until the stock has been checked is checked as well. */
  protected async dismiss(): Promise<void> {
    for (let checked; checked !== this.rows(); await this.field().done()) {
      await this.field().done();
      checked = this.rows();
      if (!(await this.isEnough(checked))) return;
    }
    await this.dialog.dismiss(this.rows().map(asItem));
  }

  private async setBarcodeInfo(barcode: string, count?: number): Promise<void> {
    const { label: item, refusal } = await findLabel<BarcodeItemRow>(this.dbHelper, barcode, this.opener.params);
    if (!item) return this.messageBox.autoCloseAlert(refusal);

    const QTY = count === undefined ? item.QTY : AmountCalc.numberFormatter(exact(numberOf(item.QTY) * count), NumberKind.QTY);
    const row = keyed({ ...item, QTY, ...vatIncluded(item.VAT_INCLUDE_ST) });
    this.rows.update((rows) => [...rows, row]);
    this.grid().show(row);
  }

  /** Of the row as it stands: a slow device draws only some of the quantities that quick taps lead through. */
  private changeQuantity(tapped: Row, by: number): void {
    this.rows.update((rows) => rows.map((row) => (sameRow(tapped)(row) ? { ...row, QTY: exact(numberOf(row.QTY) + by) } : row)));
  }

  private async isEnough(rows: readonly Row[]): Promise<boolean> {
    const { params2 } = this.opener;
    if (!params2) return true;
    this.messageBox.showLoading(this.messageBox.loadType.PROCESS);
    const { result } = params2.IS_MOVE
      ? await this.endQtyHelper.checkMoveSingleStorageMultiDetailEndQty(rows, params2)
      : await this.endQtyHelper.checkSingleStorageMultiDetailEndQty(rows, params2);
    this.messageBox.closeLoading();
    return result === 'enough';
  }
}

const asItem = ({ ITM_CD, ITM_NM, STD, UNIT_NM, QTY, UC, VAT_INCLUDE_ST, VAT_INCLUDE_ST_NM, BARCODE_NO }: Row): BarcodeItemRow => ({
  ITM_CD,
  ITM_NM,
  STD,
  UNIT_NM,
  QTY,
  UC,
  VAT_INCLUDE_ST,
  VAT_INCLUDE_ST_NM,
  BARCODE_NO,
});
