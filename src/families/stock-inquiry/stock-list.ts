/*
 * Searches stock for one depth and shows it in a grid. The declared places and the depth yield
 * both the form's fields and the grid's columns; the fields then give the starting criteria and,
 * on a search, turn the criteria into the request. A change of criteria empties the rows, so that
 * the grid doesn't show an answer to an earlier question.
 */
import { Component, type OnInit, computed, inject, input, signal } from '@angular/core';
import { type Keyed, keyed } from '../../engine/rows';
import { CommonService } from '../../services/common-service';
import { DbHelper } from '../../services/db-helper';
import { MessageBox } from '../../services/message-box';
import { DataGrid } from '../data-grid/data-grid';
import type { GridColumn } from '../data-grid/grid-column';
import { positionColumn, shownItem } from '../document/line-columns';
import { type Criteria, type Criterion, type CriterionRows, periodCriteria, requestOf, startOf } from '../document-list/criteria';
import { CriteriaForm } from '../document-list/criteria-form';
import { placeCriteria } from '../places';
import { type StockInquiryDeclaration, type StockPlace, inquiryPlaces } from './stock-inquiry-declaration';

type StockRow = Record<string, string | number>;

/** The stock of the first places, as many as `depth` says. */
@Component({
  selector: 'tovi-stock-list',
  imports: [CriteriaForm, DataGrid],
  template: `
    <tovi-criteria-form
      [fields]="fields()"
      [(criteria)]="criteria"
      (changed)="rows.set([])"
      (missing)="messageBox.show($event)"
      (searched)="selectData()"
    />
    <div class="caption">
      <h2>재고정보</h2>
    </div>
    <tovi-grid [columns]="columns()" [columnWidth]="80" [rows]="rows()" [pageSize]="20" />
  `,
  styleUrls: ['../page.css', '../document/document-sheet.css'],
})
export class StockList implements OnInit {
  private readonly common = inject(CommonService);
  private readonly dbhelper = inject(DbHelper);
  protected readonly messageBox = inject(MessageBox);

  readonly page = input.required<StockInquiryDeclaration>();
  readonly depth = input.required<number>();

  protected readonly criteria = signal<Criteria>({});
  protected readonly rows = signal<readonly Keyed<StockRow>[]>([]);
  protected readonly fields = computed(() => fieldsOf(this.page().places, this.depth()));
  /**
   * Unlike the form, the grid drops the places beyond the depth: at depth 1 it has a single place
   * column.
   */
  protected readonly columns = computed(() => columnsOf(this.page().places.slice(0, this.depth())));

  /**
   * Required inputs can't be read while the class is constructed, and `fields` needs both of them,
   * so the criteria are filled here.
   */
  ngOnInit(): void {
    this.criteria.set(startOf(this.fields(), this.common));
  }

  protected async selectData(): Promise<void> {
    const { path, modes } = this.page();
    // Depth counts from 1 and modes from 0. A depth without a mode would throw here.
    const { GUBUN } = modes[this.depth() - 1]!;
    // GUBUN comes last, so it wins over a criterion of the same name.
    const rows = await this.dbhelper.select<StockRow>(path, { ...requestOf(this.fields(), this.criteria()), GUBUN });
    this.rows.set(rows.map(keyed));
  }
}

/** Places beyond the depth are shown, and stay empty. */
function fieldsOf(places: readonly StockPlace[], depth: number): CriterionRows {
  // Each place lies in the one before it, the first in the business unit: a, b, c become a in
  // bizInfo, b in a, c in b.
  const chain = places.map((place, at) => [place, { ...inquiryPlaces[place], in: places[at - 1] ?? 'bizInfo' }] as const);
  const { bizInfo, ...inner } = placeCriteria<'bizInfo' | StockPlace>({
    bizInfo: { kind: 'biz', label: '사업장' },
    ...(Object.fromEntries(chain) as Record<StockPlace, never>),
  });
  // At depth 2 the places at 0 and 1 are open and the one at 2 is locked.
  const fields = places.map((place, at): Criterion => ({ ...inner[place], locked: () => at >= depth }));
  // Made for two or three places: two share a row, while of three the first stands alone. A fourth
  // would not appear.
  const [first, second, third] = fields;
  return [
    [bizInfo],
    periodCriteria('frDate', 'toDate', '일자'),
    ...(third ? ([[first!], [second!, third]] as const) : ([[first!, second!]] as const)),
    [{ name: 'itmNm', label: '품번/품명/규격', field: 'ITM_NM', control: 'text' }],
  ];
}

const columnsOf = (places: readonly StockPlace[]): GridColumn<StockRow>[] => [
  positionColumn,
  ...places.map((place) => ({ field: inquiryPlaces[place].column, header: inquiryPlaces[place].label })),
  ...shownItem,
  { field: 'BGN_QTY', header: '기초수량', type: 'Quantity', width: 75 },
  { field: 'IN_QTY', header: '입고수량', type: 'Quantity', width: 75 },
  { field: 'OUT_QTY', header: '출고수량', type: 'Quantity', width: 75 },
  { field: 'INV_QTY', header: '재고수량', type: 'Quantity', width: 75, pinned: 'right' },
  { field: 'BIZ_NM', header: '사업장', width: 70 },
];
