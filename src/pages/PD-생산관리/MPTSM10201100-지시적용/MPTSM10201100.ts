import { Component, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { DocumentLine } from '../../../engine/document-kind';
import { PostingRun } from '../../../engine/posting-run';
import { type Keyed, keyed, sameRow } from '../../../engine/rows';
import { DataGrid } from '../../../families/data-grid/data-grid';
import type { GridCell } from '../../../families/data-grid/grid-column';
import type { DocumentTools, HeadDeclaration, LineColumn } from '../../../families/document/document-declaration';
import { picField } from '../../../families/document/head-fields';
import { type HeadChange, HeadForm } from '../../../families/document/head-form';
import { isUsable, rowColumns } from '../../../families/document/line-columns';
import { LineEditor } from '../../../families/document/line-editor';
import { FieldForm } from '../../../families/field-form/field-form';
import type { FormField, FormRow } from '../../../families/field-form/form-field';
import { MenuHeader } from '../../../families/menu-header/menu-header';
import { PageServices } from '../../../families/page-services';
import { emptyCountedLine } from '../../../families/stock/count-columns';
import { ApiPaths } from '../../../services/api-paths';
import { getQcYnCd, getQcYnNm } from '../../../services/common-service';
import { GetDatetimeControlValue } from '../../../services/control-helper';
import { openedPage } from '../../../services/navigation';
import { PageEvents } from '../../../services/page-events';
import { type ResultLine, defectMissing, lacksDefect, resultColumns } from '../result-columns';
import { type ResultHead, destination, destinationRows, handlingField, report, resultMonths, storageBears } from '../result-head';
import type { WorkOrderStep } from '../work-order';

/** A result of the step, before it is posted. */
interface OrderResultLine extends ResultLine {
  QC_YN: string;
  QC_YN_NM: string;
}
type Line = Keyed<OrderResultLine>;

/** The step after this one, and its place. Its number is empty where there is none. */
type NextStep = Partial<ReturnType<typeof destination.row>> & { TO_REL_NO: string };

const orderRows: readonly FormRow<FormField<WorkOrderStep>>[] = [
  [
    { name: 'PD_NO', label: '지시번호', control: 'shown' },
    { name: 'REL_NO', label: 'REL번호', control: 'shown' },
  ],
  [
    { name: 'ITM_NM', label: '품명', control: 'shown' },
    { name: 'STD', label: '규격', control: 'shown' },
    { name: 'UNIT_NM', label: '단위', control: 'shown' },
  ],
  [
    { name: 'ITM_CD', label: '품번', control: 'shown' },
    { name: 'PRO_PD_QTY', label: '지시수량', control: 'shown' },
    { name: 'PRO_PD_QTY_RED', label: '지시잔량', control: 'shown' },
  ],
  [
    { name: 'BIZ_NM', label: '사업장', control: 'shown' },
    { name: 'PD_DT', label: '지시일자', control: 'date' },
  ],
];

const form: HeadDeclaration<ResultHead> = {
  head: [
    [{ name: 'psDate', label: '실적일자', control: 'date', id: 'dtCtrl', required: true, ...resultMonths.date }, handlingField()],
    ...destinationRows<ResultHead>(() => false),
    [picField, { name: 'etc1', label: '비고1', control: 'text' }],
  ],
  headMissing: '실적정보를 등록하시기 바랍니다.',
};

const columns: readonly LineColumn<ResultHead, OrderResultLine>[] = [
  ...rowColumns,
  {
    field: 'QC_YN_NM',
    header: '검사구분',
    width: 76,
    align: 'center',
    required: true,
    choices: getQcYnNm(),
    editable: () => true,
    follow: ({ QC_YN_NM }) => ({ QC_YN: getQcYnCd(QC_YN_NM) }),
  },
  ...resultColumns,
  { field: 'ETC2', header: '비고', editable: () => true },
];

/**
 * What was made for one step of a work order. Nothing is saved before it is posted: then the lines go out one after the other, and
 * those that weren't taken stay for the next time.
 */
@Component({
  selector: 'tovi-order-result',
  imports: [DataGrid, FieldForm, HeadForm, IonButton, MenuHeader],
  templateUrl: './MPTSM10201100.html',
  styleUrl: '../../../families/page.css',
})
export class ProductionResultFromOrder extends PageServices implements DocumentTools<ResultHead> {
  private readonly events = inject(PageEvents);
  private readonly opened = openedPage();
  private readonly step = this.opened.params as WorkOrderStep;
  private readonly key = { PD_NO: this.step.PD_NO, PD_LINE_NO: this.step.PD_LINE_NO, PRO_SEQ: this.step.PRO_SEQ };
  private readonly headForm = viewChild.required<HeadForm<ResultHead>>(HeadForm);
  private readonly grid = viewChild.required<DataGrid<Line>>(DataGrid);

  protected readonly orderRows = orderRows;
  protected readonly order = { ...this.step, PD_DT: GetDatetimeControlValue(this.step.PD_DT) };
  protected readonly form = form;
  readonly head = signal<ResultHead>({
    bizInfo: { cd: this.step.BIZ_CD, nm: this.step.BIZ_NM },
    psDate: this.common.getToday(),
    psSec: this.step.PS_SEC,
    ...destination.empty,
    picInfo: { cd: this.step.PIC_CD ?? '', nm: this.step.PIC_NM ?? '' },
    etc1: this.step.ETC ?? '',
  });

  /** Only a step in progress takes results. */
  protected readonly isOpen = signal(this.step.PRO_ST === '2');
  readonly lines = signal<readonly Line[]>([]);
  /** Lines as they were made. Whatever is entered makes another record of them. */
  private readonly untouched = new WeakSet<Line>();
  private next: NextStep | undefined;
  /** The server wouldn't say what follows the step: as far as anybody knows, nothing does. */
  private isNextRefused = false;
  /** The result that a run has begun and not finished. */
  private psNo = '';
  /** Something of what was made is booked. */
  private isBooked = false;

  private readonly run = new PostingRun<Line>({
    path: ApiPaths.PD_INV.PD_MFG_PS_MAKE,
    number: 'PS_NO',
    endsWithLast: true,
    record: (line, PS_NO, isLast) => ({
      ...line,
      ...report.codes(this.head()),
      ...this.key,
      TO_REL_NO: this.next?.TO_REL_NO || undefined,
      ...(PS_NO && { PS_NO }),
      ...(isLast && { IS_LAST: 'Y' }),
    }),
    nameOf: ({ ITM_NM, QTY_SUM }) => `${ITM_NM} × ${QTY_SUM ?? 0}`,
    question: '실적처리하시겠습니까?',
    done: '실적처리되었습니다.',
    refusals: {
      ERR_01: '실적일자가 물류재고마감 되어 실적처리 할 수 없습니다.',
      ERR_02: '실적일자가 생산재고마감 되어 실적처리 할 수 없습니다.',
      ERR_03: '지시상태가 마감된 작업지시입니다.',
    },
    mayPost: (lines) => storageBears(this, lines, 'QTY_SUM'),
    server: this.dbhelper,
    user: this.messageBox,
    pause: () => this.common.delay(),
  });

  protected readonly columns = columns.map((column) => {
    const usable = (line: Line): boolean => this.isOpen() && isUsable(column, line, this.head());
    return {
      ...column,
      editable: column.editable && ((line: Line) => this.isOpen() && column.editable!(line, this.head())),
      usable,
      idle: (line: Line) => !usable(line),
    };
  });
  protected readonly editor = new LineEditor<ResultHead, OrderResultLine>(this, this.columns, this.lines);

  constructor() {
    super();
    this.opened.leave = async () => {
      await this.navigation.pop();
      await this.events.publish('user:sendData', {});
    };
    this.keepLine();
    void this.findNext();
  }

  /** Another day, kind or destination makes another result. */
  protected inputChange({ field, changes }: HeadChange<ResultHead>): void {
    this.head.update((head) => ({ ...head, ...changes }));
    if (field.name !== 'picInfo' && field.name !== 'etc1') this.psNo = '';
  }

  protected async enterNumber(cell: GridCell<Line>): Promise<void> {
    if (!(await this.editor.enterNumber(cell))) return;
    const line = this.latest(cell.row);
    const next = columns.find(({ field }) => field === cell.field)?.keypad?.next;
    if (line && next) this.grid().focus(line, typeof next === 'function' ? next(line) : next);
  }

  /** Whoever has counted defects is reminded of them with his next entry. */
  protected async enter({ row }: GridCell<Line>, entry: Promise<boolean>): Promise<void> {
    if (!(await entry)) return;
    const line = this.latest(row);
    if (line && lacksDefect(line)) this.warnLine(defectMissing.message, line, defectMissing.field);
  }

  /** Enter in the last cell goes on to a new line. */
  protected addLine({ field }: GridCell<Line>): void {
    if (field !== 'ETC2' || !this.isOpen()) return;
    const line = this.newLine();
    this.lines.update((lines) => [...lines, line]);
    this.grid().focus(line, 'CPT_QTY', 'CHK');
  }

  async itmDelete(): Promise<void> {
    const ticked = this.grid().selected();
    if (!ticked.length || !(await this.messageBox.comfirmAlert('삭제하시겠습니까?'))) return;
    this.remove(ticked);
    void this.messageBox.show('삭제되었습니다.');
  }

  async psMake(): Promise<void> {
    // What is being typed is entered first.
    (document.activeElement as HTMLElement).blur();
    if (!(await this.editor.areIn()) || !(await this.findNext())) return;
    // Whoever has tapped twice may have posted meanwhile.
    if (!this.isOpen() || !this.headForm().requireInputCheck()) return;
    const unexplained = this.lines().findLast(lacksDefect);
    if (unexplained) return this.warnLine(defectMissing.message, unexplained, defectMissing.field);
    const lines = this.reported();
    if (!lines.length) return this.warnLine('실적수량을 입력하세요.', this.lines()[0]!, 'CPT_QTY');

    const posted = await this.run.post(lines, this.psNo);
    if (!posted) return;
    const { isDone, refused, number, spent } = posted;
    if (isDone || refused.has('ERR_03')) this.close();
    if (isDone) return;
    this.psNo = number;
    this.isBooked ||= spent.length > 0;
    if (refused.has('ERR_01') || refused.has('ERR_02')) this.head.update((head) => ({ ...head, psDate: '' }));
    this.remove(spent);
    // Perhaps they were refused for want of what the server couldn't tell before.
    if (this.isNextRefused && this.isOpen()) {
      this.next = undefined;
      void this.findNext();
    }
  }

  lineHead(): ResultHead {
    return this.head();
  }

  warn(message: string, field: keyof ResultHead & string): void {
    this.headForm().warn(message, field);
  }

  warnLine(message: string, line: DocumentLine, field: string): void {
    void this.messageBox.show(message);
    this.grid().focus(line as Line, field);
  }

  /** The lines are drawn anew: their buttons do nothing any more. */
  private close(): void {
    this.isOpen.set(false);
    this.lines.update((lines) => lines.map((line) => ({ ...line })));
  }

  /** Lines into which nothing was entered stay behind, but for the only one that there is to book. */
  private reported(): readonly Line[] {
    const lines = this.lines().filter((line) => !this.untouched.has(line));
    return lines.length || this.isBooked ? lines : this.lines().slice(0, 1);
  }

  /** False: no reply has told what follows the step. It is asked again before results go out. */
  private async findNext(): Promise<boolean> {
    if (this.next) return true;
    const { reply } = await this.dbhelper.ask<NextStep>(ApiPaths.PD_INV.PD_MFG_TO_REL_SELECT, { ...this.key });
    if (!reply) return false;
    const next = reply.result?.[0] ?? { TO_REL_NO: '' };
    this.next = next;
    this.isNextRefused = reply.errorcode !== '';
    const { psSec, toFactoryInfo } = this.head();
    if (next.TO_REL_NO && psSec === '1' && !toFactoryInfo.cd) this.head.update((head) => ({ ...head, ...destination.read(next, head) }));
    return true;
  }

  private latest(row: Line): Line | undefined {
    return this.lines().find(sameRow(row));
  }

  private remove(gone: readonly Line[]): void {
    this.lines.update((lines) => lines.filter((line) => !gone.some(sameRow(line))));
    this.keepLine();
  }

  /** There is always a line to write into. */
  private keepLine(): void {
    if (this.isOpen() && !this.lines().length) this.lines.set([this.newLine()]);
  }

  private newLine(): Line {
    const { ITM_CD, ITM_NM, LOT_YN, QC_YN } = this.step;
    const item = { ITM_CD, ITM_NM, LOT_YN: LOT_YN ?? '', QC_YN, QC_YN_NM: QC_YN === '1' ? '검사' : '무검사' };
    const line = keyed({ ...emptyCountedLine, DFT_NM: null, PJT_NM: null, ...item });
    this.untouched.add(line);
    return line;
  }
}
