import { check, confirm, exclude } from '../../engine/delete-flow';
import { EnvSettings } from '../../services/env-settings';
import { dateFormatter } from '../../services/grid-helper';
import type { MultiLookupResult } from '../../services/help-dialog-types';
import type { StockDirection } from '../../services/stock-check-service';
import type { GridColumn } from '../data-grid/grid-column';
import { positionColumn, rowColumns } from '../document/line-columns';
import { placeCriteria } from '../places';
import { type PeriodName, type StateName, all, defaultBiz, periodCriteria, picCriterion, stateCriterion, thisMonth } from './criteria';
import { deleteDocuments, withoutShortDocuments } from './list-actions';
import type { CriterionField, ListDeclaration } from './list-declaration';

/** The criteria under the names that the kind gives its dates and, if documents differ in their direction, that one. */
type Criteria = Record<'bizInfo' | 'storageInfo' | 'lctInfo' | 'pjtInfo' | 'picInfo', MultiLookupResult> &
  Record<PeriodName | StateName, string>;

type Page<Row extends object> = Omit<ListDeclaration<Criteria, Row>, 'title' | 'detail'>;

interface Kind {
  declared: { word: string };
  kind: { number: { field: string }; paths: Record<'select' | 'deleteCheck' | 'delete', string> };
}

interface StockDocumentList<Row> {
  /** Stands above the list. */
  caption: string;
  /** The documents' date, and what the pages call the period that they search for. */
  date: { field: keyof Row & string; from: PeriodName; to: PeriodName };
  state?: { name: StateName; field: string; label: string; states: Parameters<typeof stateCriterion>[2] };
  /** What the places are called, where a document has two of each. The inquiry has one word for every unit. */
  places?: { biz: string; storage: string; location: string; project: string };
  /** What is listed besides number and date. */
  columns: readonly GridColumn<Row>[];
  /** By which the stock check knows the kind. */
  table: string;
  /** Which way the goods of a document have gone. */
  direction: StockDirection | ((row: Row) => StockDirection);
}

/** The edit list and the inquiry of documents that book goods within the company, but for their titles and the pages that they open. */
export function stockDocumentList<Row extends object>(document: Kind, list: StockDocumentList<Row>): Record<'edit' | 'inquiry', Page<Row>> {
  const { word } = document.declared;
  const { number, paths } = document.kind;
  const key = number.field as keyof Row & string;
  const columns: readonly GridColumn<Row>[] = [
    { field: key, header: `${word}번호`, width: 105, align: 'center' },
    { field: list.date.field, header: `${word}일자`, width: 75, align: 'center', format: dateFormatter },
    ...list.columns,
  ];
  return {
    edit: {
      ...searchOf(document, list, true),
      alerts: { missing: 'messageBox', refusal: 'systemAlert', done: 'messageBox' },
      columns: [...rowColumns, ...columns],
      actions: [
        deleteDocuments<Row>({
          label: `${word}삭제`,
          key,
          paths,
          steps: (tools) => [confirm, check, exclude('untick'), withoutShortDocuments(tools, list.table, list.direction)],
        }),
      ],
    },
    inquiry: {
      ...searchOf(document, list, false),
      alerts: { refusal: 'messageBox', done: 'messageBox' },
      columns: [positionColumn, ...columns],
      pageSize: 20,
    },
  };
}

/** By unit, period, warehouse, location and person in charge. Starts with this month. */
function searchOf<Row extends object>(
  { declared, kind }: Kind,
  { caption, date, state, places }: StockDocumentList<Row>,
  isEdit: boolean,
): Omit<Page<Row>, 'columns' | 'alerts'> {
  const { bizInfo, storageInfo, lctInfo } = placeCriteria({
    bizInfo: { kind: 'biz', label: (isEdit && places?.biz) || '사업장', ...(isEdit && { id: 'bizCtrl' }) },
    storageInfo: { kind: 'storage', label: places?.storage ?? '창고', in: 'bizInfo' },
    lctInfo: { kind: 'location', label: places?.location ?? '장소', in: 'storageInfo' },
  });
  const pjtInfo: CriterionField<Record<'pjtInfo', MultiLookupResult>> | undefined = places && {
    name: 'pjtInfo',
    label: places.project,
    control: 'lookup',
    clearable: true,
    ...(!isEdit && { setting: 'PJT_YN' }),
    lookup: (controlhelper) => controlhelper.SetPjtDialog(true),
  };
  return {
    caption,
    path: kind.paths.select,
    open: (common) => ({
      bizInfo: defaultBiz(),
      storageInfo: all,
      lctInfo: all,
      pjtInfo: all,
      picInfo: all,
      ...thisMonth(common, date.from, date.to, state ? [state.name] : []),
    }),
    criteria: [
      state ? [bizInfo, stateCriterion(state.name, state.label, state.states)] : [bizInfo],
      periodCriteria(date.from, date.to, `${declared.word}일자`),
      [
        { ...storageInfo, keepsRows: true },
        { ...lctInfo, keepsRows: true, setting: 'LCT_YN' },
      ],
      pjtInfo ? [pjtInfo, picCriterion] : [picCriterion],
    ],
    params: (criteria) => ({
      BIZ_CD: criteria.bizInfo.cdlist,
      ...(state && { [state.field]: criteria[state.name] }),
      FR_DT: criteria[date.from],
      TO_DT: criteria[date.to],
      STORAGE_CD: criteria.storageInfo.cdlist,
      LCT_CD: criteria.lctInfo.cdlist,
      ...(pjtInfo && { PJT_CD: criteria.pjtInfo.cdlist }),
      PIC_CD: criteria.picInfo.cdlist,
      IS_LCT_YN: EnvSettings.LCT_YN === '1' ? '1' : '0',
      GUBUN: 'HEAD',
    }),
  };
}
