/*
 * Lists the steps of work orders that match the criteria and moves ticked ones between state 2, in
 * progress, and state 3, closed. A search fills the steps signal; ticks, closing dates and the
 * result page opened by a tap all start from its rows. A closing date lives only in that signal
 * until closing sends it within the key of its step. After a change of state, or once the result
 * page has reported back, the list is read again from the server.
 */
import { Component, DestroyRef, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { systemAlert } from '../../../device/system-alert';
import { type Keyed, keyed, sameRow } from '../../../engine/rows';
import { DataGrid } from '../../../families/data-grid/data-grid';
import type { GridCell, GridColumn } from '../../../families/data-grid/grid-column';
import { rowColumns, shownItem } from '../../../families/document/line-columns';
import { requestOf, startOf, stateCriterion } from '../../../families/document-list/criteria';
import { CriteriaForm } from '../../../families/document-list/criteria-form';
import { MenuHeader } from '../../../families/menu-header/menu-header';
import { PageServices } from '../../../families/page-services';
import { ApiPaths } from '../../../services/api-paths';
import { listOf } from '../../../services/code-list';
import { dateFormatter } from '../../../services/grid-helper';
import { PageEvents } from '../../../services/page-events';
import { type WorkOrderStep, stepStates } from '../work-order';
import { workSearch } from '../work-search';

const date = { align: 'center', width: 75, format: dateFormatter } as const;
const made = { type: 'Quantity', width: 105 } as const;

const columns: readonly GridColumn<WorkOrderStep>[] = [
  ...rowColumns,
  { field: 'PD_NO', header: '지시번호', width: 105, align: 'center' },
  { ...date, field: 'PD_DT', header: '지시일자' },
  { field: 'LINE_NO', header: 'LINE', width: 50, align: 'center' },
  { field: 'REL_NO', header: 'REL번호', width: 105, align: 'center' },
  { field: 'PRO_ST_NM', header: '지시상태', width: 65, align: 'center' },
  { field: 'FACTORY_NM', header: '공장' },
  { field: 'PRC_NM', header: '공정' },
  { field: 'WKS_NM', header: '작업장' },
  ...shownItem,
  { field: 'PRO_PD_QTY', header: '지시수량', type: 'Quantity' },
  { ...made, field: 'PRO_CPT_QTY', header: '실적양품수량' },
  { ...made, field: 'PRO_CCS_QTY', header: '실적특채수량' },
  { ...made, field: 'PRO_DFT_QTY', header: '실적불량수량' },
  { field: 'PIC_NM', header: '담당자', width: 70 },
  { ...date, field: 'PRO_START_DT', header: '시작일자' },
  { ...date, field: 'PRO_END_DT', header: '종료일자' },
  {
    field: 'PRO_CLS_DT',
    header: '마감일자',
    width: 105,
    format: dateFormatter,
    button: 'searchWithClear',
    // A closing date can be chosen only while the step is in progress, the same state that
    // relConfirm accepts.
    hasButtons: ({ PRO_ST }) => PRO_ST === '2',
  },
  { field: 'ETC', header: '비고' },
  { field: 'BIZ_NM', header: '사업장', width: 70 },
];

type Step = Keyed<WorkOrderStep>;

/** The steps of work orders: a tap reports what was made of one. They are closed on a day that is chosen here, and opened again. */
@Component({
  selector: 'tovi-work-orders',
  imports: [CriteriaForm, DataGrid, IonButton, MenuHeader],
  templateUrl: './MPTSM10201000.html',
  styleUrl: '../../../families/page.css',
})
export class MPTSM10201000 extends PageServices {
  private readonly events = inject(PageEvents);
  private readonly lifetime = inject(DestroyRef);
  private readonly grid = viewChild.required<DataGrid<Step>>(DataGrid);

  protected readonly fields = workSearch({
    from: 'frPdDate',
    to: 'toPdDate',
    date: '지시일자',
    state: stateCriterion('proSt', '지시상태', 'PRO_ST', stepStates),
    ofProcess: true,
  });
  protected readonly columns = columns;
  /**
   * Has to stand below fields: initialisers run in the order of declaration, and this one reads
   * them.
   */
  protected readonly criteria = signal(startOf(this.fields, this.common));
  protected readonly steps = signal<readonly Step[]>([]);

  /** Other criteria, other steps: the list is emptied until the next search. */
  protected inputChange(): void {
    this.steps.set([]);
  }

  async selectData(): Promise<void> {
    const steps = await this.dbhelper.select<WorkOrderStep>(ApiPaths.PD_INV.PD_MFG_PD_SELECT, requestOf(this.fields, this.criteria()));
    // The key lets sameRow find a step again after its record was replaced by a changed copy.
    this.steps.set(steps.map(keyed));
  }

  /** What was reported there changes quantities and states here. */
  protected async open({ row, field }: GridCell<Step>): Promise<void> {
    // Taps on the tick, the row number and the closing date don't open the result page. The row
    // travels along as that page's parameters. If the push comes to nothing, no listener is
    // registered.
    if (['CHK', 'SEQ', 'PRO_CLS_DT'].includes(field) || !(await this.navigation.push('MPTSM10201100', row))) return;
    // The result page publishes this event after it has popped itself, so the search runs when
    // this list is in front again.
    this.events.once('user:sendData', this.lifetime, () => this.selectData());
  }

  protected async pickClosingDate(step: Step): Promise<void> {
    const picked = await this.datePickerProvider.pick();
    // Without a picked day the old date stays.
    if (picked) this.dateClosing(step, picked);
  }

  /**
   * Changes the date on this page only. A new search before relConfirm replaces the rows, and the
   * date with them.
   */
  protected dateClosing(step: Step, PRO_CLS_DT: string): void {
    // The step gets a new record in a new array, since a signal takes no notice of a change inside
    // the old one.
    this.steps.update((steps) => steps.map((other) => (sameRow(step)(other) ? { ...other, PRO_CLS_DT } : other)));
  }

  async relConfirm(): Promise<void> {
    // Read before tickOnly narrows the selection: the difference in length tells later whether
    // steps were dropped.
    const ticked = this.grid().selected();
    if (!ticked.length) return;
    const steps = this.tickOnly('2');
    // One step without a date holds back the whole batch. Of three ticked steps in states 2, 2 and
    // 3, the last loses its tick; if one of the other two has no date, neither is sent.
    const undated = steps.filter(({ PRO_CLS_DT }) => !PRO_CLS_DT);
    for (const step of undated) {
      systemAlert('마감일은 등록해야 합니다.');
      this.grid().focus(step, 'PRO_CLS_DT');
    }
    if (undated.length) return;
    if (steps.length < ticked.length) systemAlert('지시상태 진행이 아닌 항목은 체크해제 하였습니다.');
    // Closing adds the date to each key; relCancel leaves it out.
    await this.changeState(steps, '3', '마감', ({ PRO_CLS_DT }) => [PRO_CLS_DT]);
  }

  async relCancel(): Promise<void> {
    const ticked = this.grid().selected();
    if (!ticked.length) return;
    const steps = this.tickOnly('3');
    if (steps.length < ticked.length) systemAlert('지시상태 마감이 아닌 항목은 체크해제 하였습니다.');
    await this.changeState(steps, '2', '마감취소');
  }

  /** Steps in another state lose their tick. */
  private tickOnly(state: string): Step[] {
    // The grid's selection is cut down to the steps returned, so that the ticks on the screen
    // match what is sent.
    const steps = this.grid()
      .selected()
      .filter(({ PRO_ST }) => PRO_ST === state);
    this.grid().select(steps);
    return steps;
  }

  private async changeState(
    steps: readonly Step[],
    PRO_ST: string,
    act: string,
    more: (step: Step) => unknown[] = () => [],
  ): Promise<void> {
    // Reached when steps were ticked but none was in the right state; the callers have already
    // returned where nothing was ticked.
    if (!steps.length) return systemAlert('선택된 항목이 존재하지 않습니다.');
    if (!(await this.messageBox.comfirmAlert(`${act}하시겠습니까?`))) return;
    this.messageBox.showLoading(this.messageBox.loadType.PROCESS);
    const keys = steps.map((step) => [step.PD_NO, step.PD_LINE_NO, step.PRO_SEQ, ...more(step)].join('_'));
    const { reply, failure } = await this.dbhelper.save(ApiPaths.PD_INV.PD_MFG_PRO_ST_UPDATE, { KEY_NO_LIST: listOf(keys), PRO_ST });
    this.messageBox.closeLoading();
    // Only a reply with an empty code is a success. Without a reply the comparison fails too, and
    // the text comes from failure; the assertion relies on one of the two being there.
    if (reply?.errorcode !== '') return systemAlert(failure ?? reply!.errorMsg);
    await this.messageBox.show(`${act}되었습니다.`);
    await this.selectData();
  }
}
