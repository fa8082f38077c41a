import { check, confirm, exclude } from '../../engine/delete-flow';
import type { DocumentKind } from '../../engine/document-kind';
import { type Answer, notNumbered } from '../../engine/reply-table';
import type { CommonService } from '../../services/common-service';
import { getParamsType } from '../../services/help-dialog-types';
import type { FormRow } from '../field-form/form-field';
import { headPlaces } from '../places';
import { type CostedLine, type CountedLine, costColumns, costedItem, countAllows, scannedGoods } from './count-columns';
import type { DocumentTools, HeadField, LineColumn } from './document-declaration';
import { type Picked, notPicked, picField, pickedBiz } from './head-fields';
import { itemColumns, rowColumns } from './line-columns';
import { type Booked, type Booking, bookedLotColumn, warehouseBears, withoutShortBookings } from './stock-booking';
import type { StockHead } from './stock-columns';
import type { StockMonths } from './stock-months';
import { userBiz } from './user-defaults';

/** The head of every document that books goods within the company. */
export interface StockDocumentHead extends StockHead {
  picInfo: Picked;
  etc1: string;
  /** The month is closed for stock. */
  isCloseYn: boolean;
}

/** What is said, by code, where a month is closed. */
type ClosedMonths = Readonly<Record<string, string>>;

type Named = 'number' | 'paths' | 'emptyHead' | 'newLine';
type Varied = 'numbered' | 'takesLines' | 'headComplete' | 'lineComplete';

export interface StockDocumentDeclaration<Head extends object, Line extends CountedLine>
  extends Pick<DocumentKind<Head, Line>, Named>, Partial<Pick<DocumentKind<Head, Line>, Varied>> {
  /** What the document is called, as "조정" in "조정번호". */
  word: string;
  /** The head's date. */
  date: keyof Head & string;
  /** How the head stands in records. */
  codes: { codes(head: Head): object; row(head: Head): Record<string, string>; read(record: object, known: Head): object };
  months: StockMonths<Head>;
  /** What becomes of the goods: all lines lie in the warehouse of the head. */
  booked(head: Head): Booked;
  /** How a deletion leaves out lines whose goods the warehouses can't give back. Absent: the user only learns that they fall short. */
  leaveOut?: typeof withoutShortBookings;
  /** What the user starts with, besides his own unit and today. */
  usual(): Partial<Head>;
  /** What the server's codes mean. `head`: where a closed month is told otherwise when only the head is saved. */
  save: { closed: ClosedMonths; head?: ClosedMonths; notNumbered: string; gone: string; lineGone: string };
  deleteCheck: { closed: ClosedMonths; gone: string };
}

interface HeadRules<Head> {
  /** The field beside the date. */
  beside: HeadField<Head>;
  months?: StockMonths<Head>;
  /** Whether more than the unit is settled. */
  locked?(head: Head): boolean;
  /** What else lies in the unit. */
  inUnit?: Partial<Head>;
}

const places = headPlaces({
  bizInfo: { kind: 'biz', label: '사업장' },
  storageInfo: { kind: 'storage', label: '창고', in: 'bizInfo' },
  lctInfo: { kind: 'location', label: '장소', in: 'storageInfo' },
});

/** A kind of such documents, and what its pages have in common. */
export function stockDocument<Head extends StockDocumentHead, Line extends CountedLine, Row extends object>(
  declared: StockDocumentDeclaration<Head, Line>,
) {
  const { word, number, date, codes, emptyHead, months, booked, leaveOut = withoutShortBookings, usual } = declared;
  const kind = kindOf(declared);
  const { locked } = kind;
  const isNumbered = (head: Head): boolean => head[number.head] !== '';
  const fields = {
    number: { name: number.head, label: `${word}번호`, control: 'shown' },
    date: { name: date, label: `${word}일자`, control: 'date', required: true, locked, ...months.date },
    pic: { ...picField, locked } as HeadField<Head>,
    remark: { name: 'etc1', label: '비고1', control: 'text', locked },
  } satisfies Record<string, HeadField<Head>>;
  const page = {
    kind,
    headMissing: `${word}정보를 등록하시기 바랍니다.`,
    quantity: 'CPT_QTY' as const,
    deletion: (sheet: DocumentTools<Head>) => [
      ...[confirm, check, leaveOut<Head, Line>(sheet, (_line, head) => booked(head), 'CPT_QTY'), exclude('untick')],
    ],
    barcode: { params: getParamsType, stock: booked, line: scannedGoods as () => Partial<Line> },
  };
  return {
    ...{ declared, kind, isNumbered, fields },
    /** The head, where the goods lie in one warehouse. */
    head: ({ beside, months: { unit, date: inMonth } = months, locked: settled = locked, inUnit }: HeadRules<Head>) =>
      [
        [
          { ...places.bizInfo, locked: isNumbered, ...unit, follow: () => ({ storageInfo: notPicked, lctInfo: notPicked, ...inUnit }) },
          fields.number,
        ],
        [{ ...fields.date, locked: settled, ...inMonth }, beside],
        [
          { ...places.storageInfo, locked: settled, accepts: warehouseBears(booked, 'CPT_QTY') },
          { ...places.lctInfo, locked: settled },
        ],
        [{ ...fields.pic, locked: settled }, fields.remark],
      ] as unknown as FormRow<HeadField<Head>>[],
    entry: {
      ...page,
      open: (_row: void, common: CommonService): Head => ({ ...emptyHead, bizInfo: userBiz(), [date]: common.getToday(), ...usual() }),
    },
    edit: {
      ...page,
      open: (row: Row, common: CommonService): Head =>
        months.lock({ ...emptyHead, ...kind.headOf(row as never, emptyHead), [number.head]: row[number.field as keyof Row] }, common),
      /** The unit is settled. */
      handBack: (head: Head) => {
        const { BIZ_CD, BIZ_NM, ...row } = codes.row(head);
        return row;
      },
    },
  };
}

/** A head without states, and what a refusal does to the document. */
function kindOf<Head extends StockDocumentHead, Line extends CountedLine>(
  declared: StockDocumentDeclaration<Head, Line>,
): DocumentKind<Head, Line> {
  const { word, date, codes, save, deleteCheck, ...own } = declared;
  const closed = (texts: ClosedMonths): Record<string, Answer<Head>> =>
    Object.fromEntries(
      Object.entries(texts).map(([code, text]) => [
        code,
        { text, then: { lock: { isCloseYn: true } as Partial<Head> }, unnumbered: { undo: date } },
      ]),
    );
  const gone: Answer<Head> = { text: `다른 사용자가 해당 ${word}번호를 삭제 하였습니다.`, then: 'gone' };
  const locks = { ...closed(save.closed), [save.gone]: gone };
  return {
    numbered: {},
    memo: 'etc1',
    typed: ['ETC2'],
    headCopy: (head) => ({ ...codes.codes(head), DEPT_EMP_CD: head.bizInfo.DEPT_EMP_CD ?? '' }) as unknown as Partial<Line>,
    headOf: (record, known) => ({ ...codes.read(record, known), bizInfo: pickedBiz(record as object, known.bizInfo) }) as Partial<Head>,
    locked: (head) => head.isCloseYn,
    headComplete: (head) => !!(head[date] && head.storageInfo.cd),
    lineComplete: (line) => !!line.ITM_NM,
    replies: {
      line: {
        ...locks,
        [save.notNumbered]: { text: notNumbered, then: 'clearItem' },
        [save.lineGone]: { text: `다른 사용자가 해당 ${word}라인을 삭제 하였습니다.`, then: 'removeLine' },
      },
      head: { ...locks, ...closed(save.head ?? {}) },
      barcode: { ...locks, [save.notNumbered]: { text: notNumbered, then: 'none' } },
      deleteCheck: { ...closed(deleteCheck.closed), [deleteCheck.gone]: gone },
    },
    ...own,
  };
}

interface CostedColumns<Head, Line> extends Pick<Parameters<typeof costColumns<Head, Line & CostedLine>>[0], 'goals'> {
  isNew: boolean;
  /** What stands before the lot. */
  more?: readonly LineColumn<Head, Line>[];
}

/** Goods with their quantities, their price and their lot. */
export const costedColumns = <Head extends StockDocumentHead, Line extends CostedLine>(
  { word, date, months, booked }: Pick<StockDocumentDeclaration<Head, Line>, 'word' | 'date' | 'months' | 'booked'>,
  { isNew, goals, more = [] }: CostedColumns<Head, Line>,
): LineColumn<Head, Line>[] => {
  const booking: Booking<Head, Line> = (_line, head) => booked(head);
  return [
    ...rowColumns,
    ...itemColumns<Head, Line>({
      search: async (page) => {
        if (isNew && !months.isOpen(page)) return undefined;
        const item = await page.gridhelper.SetItemDialog();
        return item && (costedItem(item) as Partial<Line>);
      },
    }),
    ...costColumns<Head, Line>({ sum: `${word}수량`, goals, accepts: countAllows(booking) }),
    ...more,
    bookedLotColumn(booking, 'QTY_SUM', (head) => String(head[date])),
    { field: 'ETC2', header: '비고2', editable: (line) => !isNew || !!line.ITM_CD },
  ];
};
