import { check, confirm, exclude } from '../../engine/delete-flow';
import { dateFormatter } from '../../services/grid-helper';
import type { StockDirection } from '../../services/stock-check-service';
import type { GridColumn } from '../data-grid/grid-column';
import { type Criterion, type CriterionRows, lookupCriterion, periodCriteria, picCriterion } from '../document-list/criteria';
import { deleteDocuments, withoutShortDocuments } from '../document-list/list-actions';
import type { ListDeclaration } from '../document-list/list-declaration';
import { positionColumn, rowColumns } from '../document/line-columns';
import { placeCriteria } from '../places';

type Page<Row extends object> = Omit<ListDeclaration<Row>, 'title' | 'detail'>;

interface Kind {
  declared: { word: string };
  kind: { number: { field: string }; paths: Record<'select' | 'deleteCheck' | 'delete', string> };
}

interface StockDocumentList<Row> {
  /** Stands above the list. */
  caption: string;
  /** The documents' date, and what the pages call the period that they search for. */
  date: { field: keyof Row & string; from: string; to: string };
  /** Where documents differ in their direction. */
  state?: Criterion<keyof Row & string>;
  /** What the places are called, where a document has two of each. The inquiry has one word for every unit. */
  places?: { biz: string; storage: string; location: string; project: string };
  /** What else they are searched by. */
  criteria?: CriterionRows<keyof Row & string>;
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
  { caption, date, state, places, criteria = [] }: StockDocumentList<Row>,
  isEdit: boolean,
): Pick<Page<Row>, 'caption' | 'path' | 'criteria'> {
  const { bizInfo, storageInfo, lctInfo } = placeCriteria({
    bizInfo: { kind: 'biz', label: (isEdit && places?.biz) || '사업장', ...(isEdit && { id: 'bizCtrl' }) },
    storageInfo: { kind: 'storage', label: places?.storage ?? '창고', in: 'bizInfo' },
    lctInfo: { kind: 'location', label: places?.location ?? '장소', in: 'storageInfo' },
  });
  const pjtInfo = places && {
    ...lookupCriterion('pjtInfo', places.project, 'PJT_CD', (controlhelper) => controlhelper.SetPjtDialog(true)),
    ...(!isEdit && ({ setting: 'PJT_YN' } as const)),
  };
  return {
    caption,
    path: kind.paths.select,
    criteria: [
      state ? [bizInfo, state] : [bizInfo],
      periodCriteria(date.from, date.to, `${declared.word}일자`),
      [
        { ...storageInfo, keepsRows: true },
        { ...lctInfo, keepsRows: true, setting: 'LCT_YN', settingField: 'IS_LCT_YN' },
      ],
      pjtInfo ? [pjtInfo, picCriterion] : [picCriterion],
      ...criteria,
    ],
  };
}
