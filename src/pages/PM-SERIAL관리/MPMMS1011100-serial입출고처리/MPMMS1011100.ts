/*
 * Registers and deletes the serial numbers of one document line. Scans reach serialInput through
 * the scan field, and a serial joins the list only after the server has accepted it. Deleting and
 * the first read are put into the queue of the same field. isRead tells whether the list matches
 * the server; while it is false, serialInput reads again before it registers anything. Leaving
 * goes through close, which waits for the scans and stays if one of them was refused.
 */
import { Component, afterNextRender, computed, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { Numeric } from '../../../engine/document-kind';
import { type Keyed, keyed, keyedAs } from '../../../engine/rows';
import { DataGrid } from '../../../families/data-grid/data-grid';
import type { GridColumn } from '../../../families/data-grid/grid-column';
import { FieldForm } from '../../../families/field-form/field-form';
import type { FormField, FormRow } from '../../../families/field-form/form-field';
import { MenuHeader } from '../../../families/menu-header/menu-header';
import { ScanField } from '../../../families/scan-field/scan-field';
import { ApiPaths } from '../../../services/api-paths';
import { listOf } from '../../../services/code-list';
import { DbHelper } from '../../../services/db-helper';
import { qtyFormatter } from '../../../services/grid-helper';
import { MessageBox } from '../../../services/message-box';
import { Navigation, openedPage } from '../../../services/navigation';
import type { SerialEntryRequest, SerialSlipLine } from '../serial-slip';

/**
 * Stands for one piece: new serials are saved with QTY 1, and isFull counts rows, not quantities.
 */
interface Serial {
  SERIAL_NO: string;
  QTY: Numeric;
}

/**
 * Takes the arguments one after the other to fit find and some. The comparison is exact, so 'a1'
 * and 'A1' are two serials.
 */
const sameSerial =
  (one: Pick<Serial, 'SERIAL_NO'>) =>
  (other: Serial): boolean =>
    one.SERIAL_NO === other.SERIAL_NO;

const paths = ApiPaths.PM_INV;

/**
 * The serial numbers of one line, registered as they are scanned: one after the other, each once, and no more than the line has goods.
 * What is on the screen is what the server holds.
 */
@Component({
  selector: 'tovi-serial-entry',
  imports: [DataGrid, FieldForm, IonButton, MenuHeader, ScanField],
  templateUrl: './MPMMS1011100.html',
  styleUrls: ['../../../families/page.css', './MPMMS1011100.css'],
})
export class MPMMS1011100 {
  private readonly dbhelper = inject(DbHelper);
  private readonly messageBox = inject(MessageBox);
  private readonly navigation = inject(Navigation);

  private readonly opened = openedPage();
  protected readonly page = this.opened.params as SerialEntryRequest;
  private readonly line = this.page.data[0];
  /**
   * A copy for the form. The line itself keeps the unformatted QTY, with which isFull calculates
   * and which selectData sends.
   */
  protected readonly shown = { ...this.line, QTY: qtyFormatter(this.line.QTY) };
  protected readonly field = viewChild.required(ScanField);
  private readonly grid = viewChild.required<DataGrid<Keyed<Serial>>>(DataGrid);

  protected readonly serials = signal<readonly Keyed<Serial>[]>([]);
  /**
   * Asks whether one more would be too many. With QTY 3, two serials give 3 > 3, so there is room;
   * three give 4 > 3, so it is full. QTY 0 is full from the start.
   */
  protected readonly isFull = computed(() => this.serials().length + 1 > Number(this.line.QTY));
  protected readonly fields = fieldsOf(this.page.colName);
  protected readonly columns: readonly GridColumn<Serial>[] = [
    { field: 'CHK', header: '', type: 'CheckBox', pinned: true },
    { field: 'SERIAL_NO', header: 'Serial NO.', width: 150, grows: true },
    { field: 'QTY', header: '수량', type: 'Quantity' },
  ];

  /** False after a lost reply: nobody knows then what the server holds. */
  protected readonly isRead = signal(false);
  /** Scans that weren't registered. */
  private refusals = 0;

  constructor() {
    // Leaving the page runs close, so that waiting scans aren't dropped.
    this.opened.leave = () => this.close();
    // A scan may have come before the page did, and had them read.
    afterNextRender(() => this.field().queue(async () => void (this.isRead() || (await this.selectData()))));
  }

  protected read(): void {
    this.field().hand((serial) => this.serialInput(serial));
  }

  /** Deletes those that are ticked when the scans before it are done. */
  protected serialDelete(): void {
    this.field().queue(async () => {
      const ticked = this.grid().selected();
      if (!ticked.length) return void this.messageBox.show('선택된 항목이 없습니다.');
      this.messageBox.showLoading(this.messageBox.loadType.DELETE);
      // All ticked serials go in one request with one answer, so either all of them leave the list
      // or none does.
      const refusal = await this.send(paths.PM_SERIAL_DETAIL_DELETE, { SERIAL_NO: listOf(ticked.map(({ SERIAL_NO }) => SERIAL_NO)) });
      this.messageBox.closeLoading();
      void this.messageBox.show(refusal ?? '삭제되었습니다.');
      // Once accepted, the rows are taken out without reading again: of A, B and C with B ticked,
      // A and C remain. After a refusal the list stays, and is read again only if send has left
      // isRead false.
      if (refusal === undefined) this.serials.update((serials) => serials.filter((serial) => !ticked.some(sameSerial(serial))));
      else if (!this.isRead()) await this.selectData();
    });
  }

  /** What was scanned is registered first. Stays where something wasn't. */
  private async close(): Promise<void> {
    // The counter only grows, so comparing it shows whether a scan failed during this closing. If
    // it goes from 2 to 3, the page stays; the next attempt starts from 3 and can leave.
    const before = this.refusals;
    this.messageBox.showLoading(this.messageBox.loadType.PROCESS);
    await this.field().done();
    this.messageBox.closeLoading();
    if (this.refusals === before) await this.navigation.pop();
  }

  /**
   * An empty list counts as read. Without a result the serials on the screen stay, but isRead
   * turns false.
   */
  private async selectData(): Promise<void> {
    const serials = await this.dbhelper.find<Serial>(paths.PM_SERIAL_DETAIL_SELECT, { ...this.line }, null);
    const known = this.serials();
    // Passes along the row already shown for the same number, or undefined for a new one, so that
    // a serial read again can go on as the same row.
    if (serials) this.serials.set(serials.map((serial) => keyedAs(known.find(sameSerial(serial)), serial)));
    this.isRead.set(!!serials);
  }

  private async serialInput(SERIAL_NO: string): Promise<void> {
    if (!this.isRead()) await this.selectData();
    // Without the list neither the room nor a duplicate can be judged, so nothing is sent and the
    // scan counts as refused.
    if (!this.isRead()) return void this.refusals++;
    // Comes before the search for duplicates: on a full line a repeated serial gets the message
    // about the quantity.
    if (this.isFull()) return this.refuseMore();
    const isKnown = this.serials().some(sameSerial({ SERIAL_NO }));
    // A serial already in the list is refused here, without asking the server.
    const refusal = isKnown ? '이미 등록된 SERIAL NO.입니다.' : await this.send(paths.PM_SERIAL_DETAIL_SAVE, { SERIAL_NO, QTY: 1 });
    if (refusal === undefined) {
      // Made outside the update because the grid has to show this very row afterwards.
      const serial = keyed({ SERIAL_NO, QTY: 1 });
      this.serials.update((serials) => [...serials, serial]);
      this.grid().show(serial);
      void this.messageBox.autoCloseAlert(`Serial${this.page.gubun}처리 되었습니다.`);
    } else {
      this.refusals++;
      await this.messageBox.autoCloseAlert(refusal);
      // After an unclear answer the serial may have been saved all the same; reading again brings
      // it into the list. The refusal stays counted.
      if (!this.isRead()) await this.selectData();
    }
  }

  protected refuseMore(): void {
    this.refusals++;
    void this.messageBox.show('등록가능한 SERIAL수량을 초과합니다.');
  }

  /** Undefined when it was accepted, else the words for why it wasn't. */
  private async send(path: string, serials: object): Promise<string | undefined> {
    // These three fields tell the server which line is meant. GUBUN comes last, so nothing in
    // serials can replace it.
    const { SLIP_NO, ITM_CD, ITM_LINE_NO } = this.line;
    const outcome = await this.dbhelper.save(path, { SLIP_NO, ITM_CD, ITM_LINE_NO, ...serials, GUBUN: this.page.gubunParam });
    const { reply, failure } = outcome;
    // Only a reply with an empty errorcode is a success; a missing reply gives undefined and goes
    // on below.
    if (reply?.errorcode === '') return undefined;
    // A refusal leaves the list valid, except ERR_07, which calls for a new read. Without a reply
    // it stays valid only if the outcome is marked unsent.
    this.isRead.set(reply ? reply.errorcode !== 'ERR_07' : 'unsent' in outcome);
    return failure ?? reply!.errorMsg;
  }
}

const fieldsOf = (document: string): readonly FormRow<FormField<SerialSlipLine>>[] => [
  [
    { name: 'ITM_CD', label: '코드', control: 'shown' },
    { name: 'ITM_NM', label: '품목명', control: 'shown' },
  ],
  [
    { name: 'SLIP_NO', label: `${document}번호`, control: 'shown' },
    { name: 'UNIT_NM', label: '단위', control: 'shown' },
    { name: 'QTY', label: '수량', control: 'shown' },
  ],
];
