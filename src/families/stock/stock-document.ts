import { check, confirm, exclude } from '../../engine/delete-flow';
import type { DocumentKind } from '../../engine/document-kind';
import { type Answer, type Obstacle, type ReplyCodes, type Road, repliesOf } from '../../engine/reply-table';
import type { CommonService } from '../../services/common-service';
import { getParamsType } from '../../services/help-dialog-types';
import type { DocumentTools, HeadField, LineColumn } from '../document/document-declaration';
import { type Picked, picField } from '../document/head-fields';
import { itemColumns, rowColumns } from '../document/line-columns';
import { userBiz } from '../document/user-defaults';
import { type CostedLine, type CountedLine, costColumns, costedItem, countAllows, scannedGoods } from './count-columns';
import { type Booked, type Booking, bookedLotColumn, withoutShortBookings } from './stock-booking';
import type { StockHead } from './stock-head';
import type { StockMonths } from './stock-months';

/** The head of every document that books goods within the company. */
export interface StockDocumentHead extends StockHead {
  picInfo: Picked;
  etc1: string;
  /** The month is closed for stock. */
  isCloseYn: boolean;
}

type Named = 'number' | 'paths' | 'emptyHead' | 'newLine';
type Varied = 'numbered' | 'takesLines' | 'headComplete' | 'lineComplete';

export interface StockDocumentDeclaration<Head extends object, Line extends CountedLine>
  extends Pick<DocumentKind<Head, Line>, Named>, Partial<Pick<DocumentKind<Head, Line>, Varied>> {
  /** What the document is called, as "조정" in "조정번호". */
  word: string;
  /** The head's date. */
  date: keyof Head & string;
  /** How the head stands in records. */
  records: {
    codes(head: Head): object;
    changes(head: Head, fixed: readonly 'bizInfo'[]): object;
    read(record: object, known: Head): object;
  };
  codes: ReplyCodes;
  /** What is said where a month is closed. */
  closed(road: Road): Partial<Record<Obstacle, string>>;
  months: StockMonths<Head>;
  /** What becomes of the goods: all lines lie in the warehouse of the head. */
  booked(head: Head): Booked;
  /** How a deletion leaves out lines whose goods the warehouses can't give back. Absent: the user only learns that they fall short. */
  leaveOut?: typeof withoutShortBookings;
  /** What the user starts with, besides his own unit and today. */
  usual(): Partial<Head>;
}

/** A kind of document that books goods within the company, and what its pages have in common. */
export function stockDocument<Head extends StockDocumentHead, Line extends CountedLine, Row extends object>(
  declared: StockDocumentDeclaration<Head, Line>,
) {
  const { word, number, date, records, emptyHead, months, booked, leaveOut = withoutShortBookings, usual } = declared;
  const kind = kindOf(declared);
  const { locked } = kind;
  const page = {
    kind,
    headMissing: `${word}정보를 등록하시기 바랍니다.`,
    quantity: 'CPT_QTY' as const,
    deletion: (sheet: DocumentTools<Head>) => [
      confirm,
      check,
      leaveOut<Head, Line>(sheet, (_line, head) => booked(head), 'CPT_QTY'),
      exclude('untick'),
    ],
    barcode: { params: getParamsType, stock: booked, line: scannedGoods as () => Partial<Line> },
  };
  return {
    declared,
    kind,
    isNumbered: (head: Head): boolean => head[number.head] !== '',
    /** Of the head. The kind puts them into its rows. */
    fields: {
      number: { name: number.head, label: `${word}번호`, control: 'shown' },
      date: { name: date, label: `${word}일자`, control: 'date', required: true, locked, ...months.date },
      pic: { ...picField, locked } as HeadField<Head>,
      remark: { name: 'etc1', label: '비고1', control: 'text', locked },
    } satisfies Record<string, HeadField<Head>>,
    entry: {
      ...page,
      open: (_row: void, common: CommonService): Head => ({ ...emptyHead, bizInfo: userBiz(), [date]: common.getToday(), ...usual() }),
    },
    edit: {
      ...page,
      open: (row: Row, common: CommonService): Head =>
        months.lock({ ...emptyHead, ...kind.headOf(row as never, emptyHead), [number.head]: row[number.field as keyof Row] }, common),
      handBack: (head: Head) => records.changes(head, ['bizInfo']),
    },
  };
}

/** A head without states, and what a refusal does to the document. */
function kindOf<Head extends StockDocumentHead, Line extends CountedLine>(
  declared: StockDocumentDeclaration<Head, Line>,
): DocumentKind<Head, Line> {
  const { word, date, records, codes, closed, ...own } = declared;
  const isClosed = (text: string): Answer<Head> => ({
    text,
    then: { lock: { isCloseYn: true } as Partial<Head> },
    unnumbered: { undo: date },
  });
  return {
    numbered: {},
    headCopy: records.codes,
    headOf: records.read,
    locked: (head) => head.isCloseYn,
    headComplete: (head) => !!(head[date] && head.storageInfo.cd),
    lineComplete: (line) => !!line.ITM_NM,
    replies: repliesOf(word, codes, (road) =>
      Object.fromEntries(Object.entries(closed(road)).map(([obstacle, text]) => [obstacle, isClosed(text)])),
    ),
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
