/*
 * Lists the document lines of one kind within a period and passes a single ticked line on to the
 * registering of its serial numbers. The kind arrives as the page's parameter and decides the
 * headers as well as the GUBUN of the query. A first search starts with the page, and later ones
 * read the criteria as they stand then. The ticked row travels with the texts of its kind to
 * MPMMS1011100.
 */
import { Component, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { type Keyed, keyed } from '../../../engine/rows';
import { DataGrid } from '../../../families/data-grid/data-grid';
import type { GridColumn } from '../../../families/data-grid/grid-column';
import { periodCriteria, requestOf, startOf } from '../../../families/document-list/criteria';
import { CriteriaForm } from '../../../families/document-list/criteria-form';
import { MenuHeader } from '../../../families/menu-header/menu-header';
import { ApiPaths } from '../../../services/api-paths';
import { CommonService } from '../../../services/common-service';
import { DbHelper } from '../../../services/db-helper';
import { EnvSettings } from '../../../services/env-settings';
import { dateFormatter } from '../../../services/grid-helper';
import { MessageBox } from '../../../services/message-box';
import { Navigation, pageParams } from '../../../services/navigation';
import { type SerialEntryRequest, type SerialSlipKind, type SerialSlipLine, slipKinds } from '../serial-slip';

/** The lines of one kind of document. Serial numbers are registered for one of them at a time. */
@Component({
  selector: 'tovi-serial-slips',
  imports: [CriteriaForm, DataGrid, IonButton, MenuHeader],
  templateUrl: './MPMMS1011000.html',
  styleUrl: '../../../families/page.css',
})
export class MPMMS1011000 {
  private readonly common = inject(CommonService);
  private readonly dbhelper = inject(DbHelper);
  protected readonly messageBox = inject(MessageBox);
  private readonly navigation = inject(Navigation);

  /**
   * Has to stay above kind, as kind does above columns: field initializers run from top to bottom,
   * and each of these reads the one before.
   */
  private readonly gubunParam = pageParams<SerialSlipKind>();
  protected readonly kind = slipKinds[this.gubunParam];
  protected readonly grid = viewChild.required<DataGrid<Keyed<SerialSlipLine>>>(DataGrid);

  protected readonly fields = [periodCriteria('frDate', 'toDate', '조회기간')];
  protected readonly criteria = signal(startOf(this.fields, this.common));
  protected readonly columns = columnsOf(this.kind.colName);
  protected readonly lines = signal<readonly Keyed<SerialSlipLine>[]>([]);

  /**
   * Runs after the field initializers, so the criteria and the kind are set. The search doesn't
   * touch the grid, which isn't there yet.
   */
  constructor() {
    void this.selectData();
  }

  async selectData(): Promise<void> {
    const lines = await this.dbhelper.select<SerialSlipLine>(ApiPaths.PM_INV.PM_SERIAL_SELECT, {
      BIZ_CD: EnvSettings.USER_DEFAULT.BIZ_CD ?? '',
      ...requestOf(this.fields, this.criteria()),
      GUBUN: this.gubunParam,
    });
    // The old lines stay until the answer has come, and are then replaced as a whole.
    this.lines.set(lines.map(keyed));
  }

  async serialInput(): Promise<void> {
    // With nothing ticked, line is undefined; with two ticked, others holds one. Both cases end in
    // a message, and only exactly one row goes on.
    const [line, ...others] = this.grid().selected();
    if (!line) return this.messageBox.show('선택된 항목이 없습니다.');
    if (others.length) return this.messageBox.show('한 건만 선택하세요.');
    const { title, gubun, colName } = this.kind;
    const request: SerialEntryRequest = { data: [line], gubunParam: this.gubunParam, title, gubun, colName };
    await this.navigation.push('MPMMS1011100', request);
  }
}

/** As far as the counts they fit the smallest screen. */
const columnsOf = (document: string): GridColumn<SerialSlipLine>[] => [
  { field: 'CHK', header: '', type: 'CheckBox', pinned: true },
  { field: 'ITM_CD', header: '코드', width: 54 },
  { field: 'ITM_NM', header: '품목명', width: 86 },
  { field: 'UNIT_NM', header: '단위', width: 38, align: 'center' },
  { field: 'QTY', header: `${document}수량`, type: 'Quantity', width: 62 },
  { field: 'SERIAL_QTY', header: 'Serial수량', type: 'Quantity', width: 74 },
  { field: 'SLIP_DT', header: `${document}일자`, width: 80, align: 'center', format: dateFormatter },
  { field: 'SLIP_NO', header: `${document}번호`, width: 105, align: 'center' },
];
