import type { DocumentKind, DocumentLine } from '../../engine/document-kind';
import { type Answer, notNumbered } from '../../engine/reply-table';
import { type CostedLine, costColumns, costedItem, countAllows } from './count-columns';
import type { LineColumn } from './document-declaration';
import type { HeadCodes } from './head-codes';
import { type Picked, type PickedBiz, pickedBiz } from './head-fields';
import { itemColumns, rowColumns } from './line-columns';
import { type Booking, bookedLotColumn } from './stock-booking';
import type { StockMonths } from './stock-months';

/** The head of every document that books goods within the company. */
export interface StockDocumentHead {
  bizInfo: PickedBiz;
  etc1: string;
  /** The month is closed for stock. */
  isCloseYn: boolean;
}

/** What is said, by code, where a month is closed. */
type ClosedMonths = Readonly<Record<string, string>>;

interface StockDocumentRules<Head, Field extends string, Code extends string, Text extends string, Column extends string> {
  /** What the document is called, as "조정" in "조정번호". */
  word: string;
  /** The head's date. */
  date: Text & keyof Head;
  codes: HeadCodes<Field, Code, Text, Column>;
  /** What the server's codes mean. `head`: where a closed month is told otherwise when only the head is saved. */
  save: { closed: ClosedMonths; head?: ClosedMonths; notNumbered: string; gone: string; lineGone: string };
  deleteCheck: { closed: ClosedMonths; gone: string };
}

type Shared = 'numbered' | 'memo' | 'headCopy' | 'headOf' | 'locked' | 'replies';

/** What the kinds of such documents share: a head without states, and what a refusal does to them. */
export function stockDocument<
  Head extends StockDocumentHead & Record<Field, Picked> & Record<Text, string>,
  Line extends DocumentLine,
  Field extends string,
  Code extends string,
  Text extends string,
  Column extends string,
>({ word, date, codes, save, deleteCheck }: StockDocumentRules<Head, Field, Code, Text, Column>): Pick<DocumentKind<Head, Line>, Shared> {
  const closed = (months: ClosedMonths): Record<string, Answer<Head>> =>
    Object.fromEntries(
      Object.entries(months).map(([code, text]) => [
        code,
        { text, then: { lock: { isCloseYn: true } as Head }, unnumbered: { undo: date } },
      ]),
    );
  const gone: Answer<Head> = { text: `다른 사용자가 해당 ${word}번호를 삭제 하였습니다.`, then: 'gone' };
  const locks = { ...closed(save.closed), [save.gone]: gone };
  return {
    numbered: {},
    memo: 'etc1',
    headCopy: (head) => ({ ...codes.codes(head), DEPT_EMP_CD: head.bizInfo.DEPT_EMP_CD ?? '' }) as unknown as Partial<Line>,
    headOf: (record, known) =>
      ({ ...codes.read(record as never, known), bizInfo: pickedBiz(record as never, known.bizInfo) }) as Partial<Head>,
    locked: (head) => head.isCloseYn,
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
  };
}

interface CostedColumns<Head, Line extends CostedLine> extends Pick<Parameters<typeof costColumns<Head, Line>>[0], 'sum' | 'goals'> {
  isNew: boolean;
  date: keyof Head;
  months: StockMonths<Head>;
  booking: Booking<Head, Line>;
  /** What stands before the lot. */
  more?: readonly LineColumn<Head, Line>[];
}

/** Goods with their quantities, their price and their lot. */
export const costedColumns = <Head extends StockDocumentHead, Line extends CostedLine>(
  columns: CostedColumns<Head, Line>,
): LineColumn<Head, Line>[] => {
  const { isNew, date, months, booking, more = [], ...numbers } = columns;
  return [
    ...rowColumns,
    ...itemColumns<Head, Line>({
      search: async (page) => {
        if (isNew && !months.isOpen(page)) return undefined;
        const item = await page.gridhelper.SetItemDialog();
        return item && (costedItem(item) as Partial<Line>);
      },
    }),
    ...costColumns<Head, Line>({ ...numbers, accepts: countAllows(booking) }),
    ...more,
    bookedLotColumn(booking, 'QTY_SUM', (head) => String(head[date])),
    { field: 'ETC2', header: '비고2', editable: (line) => !isNew || !!line.ITM_CD },
  ];
};
