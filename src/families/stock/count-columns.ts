import type { Numeric } from '../../engine/document-kind';
import { AmountCalc, NumberKind, exact, numberOf } from '../../services/amount-calc';
import type { LookupRow } from '../../services/help-dialog-types';
import type { BarcodeItemRow, DocumentTools, Keypad, LineColumn } from '../document/document-declaration';
import { type GoodsLine, pickedGoods } from '../document/line-columns';
import { type Booking, type LotLine, stockBears } from './stock-booking';

/** Goods that are counted by their quality: 양품 good, 특채 accepted as they are, 불량 defect. The sum follows from the three. */
export interface CountedLine extends GoodsLine, LotLine {
  QTY_SUM: Numeric;
  CPT_QTY: Numeric;
  CCS_QTY: Numeric;
  DFT_QTY: Numeric;
  ETC2: string | null;
}

/** Counted goods with what they cost. */
export interface CostedLine extends CountedLine {
  UC: Numeric;
  AMT: Numeric;
}

export const emptyCountedLine = {
  ITM_CD: '',
  ITM_NM: '',
  QTY_SUM: null,
  CPT_QTY: null,
  CCS_QTY: null,
  DFT_QTY: null,
  LOT_YN: '',
  LOT_NO: null,
  ETC2: null,
  BARCODE_NO: null,
} as const satisfies CountedLine;

export const emptyCostedLine = { ...emptyCountedLine, UC: null, AMT: null } as const satisfies CostedLine;

export const countOf = ({ CPT_QTY, CCS_QTY, DFT_QTY }: CountedLine): number =>
  exact(numberOf(CPT_QTY) + numberOf(CCS_QTY) + numberOf(DFT_QTY));

/** What a picked item brings into its line; it is counted anew. */
export const countedItem = (item: LookupRow) => ({
  ...pickedGoods(item),
  LOT_YN: String(item['LOT_YN'] ?? ''),
  QTY_SUM: 0,
  CPT_QTY: 0,
  CCS_QTY: 0,
  DFT_QTY: 0,
});

export const costedItem = (item: LookupRow) => ({ ...countedItem(item), UC: 0, AMT: 0 });

/** What is scanned counts as good. */
export const scannedGoods = ({ ITM_CD, ITM_NM, STD, UNIT_NM, QTY, BARCODE_NO }: BarcodeItemRow) => ({
  ITM_CD,
  ITM_NM,
  STD,
  UNIT_NM,
  BARCODE_NO,
  QTY_SUM: QTY,
  CPT_QTY: QTY,
});

export type Count = 'CPT_QTY' | 'CCS_QTY' | 'DFT_QTY';
type Accepts<Head, Line> = (page: DocumentTools<Head>, line: Line, changed: Line, entered: Count) => Promise<boolean>;

/** Whether the warehouses can bear the change. Only good goods are weighed. */
export const countAllows =
  <Head, Line extends CountedLine>(booking: Booking<Head, Line>): Accepts<Head, Line> =>
  (page, line, changed) =>
    stockBears(page, line, booking(line, page.lineHead()), exact(numberOf(changed.CPT_QTY) - numberOf(line.CPT_QTY)));

type Entered = Count | 'UC' | 'AMT';
type Goal<Head, Line> = Pick<Keypad<Head, Line>, 'next' | 'inView'>;

interface CountColumns<Head, Line> {
  /** What the sum is called. */
  sum: string;
  /** Whether the line may take other quantities. A refusal has been told. */
  accepts?: Accepts<Head, Line>;
  /** What else follows from other quantities. */
  follow?(changed: Line): Partial<Line>;
  /** Where the user goes on after each number, where that isn't the next one. The last one has none. */
  goals: Partial<Record<Entered, Goal<Head, Line>>>;
}

/** Sum and quantities: a tap opens the calculator. */
export const countColumns = <Head, Line extends CountedLine>(columns: CountColumns<Head, Line>): LineColumn<Head, Line>[] => {
  const { sum, accepts, follow, goals } = columns;
  const count = (field: Count, header: string, next: Count): LineColumn<Head, Line> => {
    const changed = (line: Line, entered: number): Line => {
      const counted = { ...line, [field]: entered };
      return { ...counted, QTY_SUM: countOf(counted) };
    };
    return {
      field,
      header,
      type: 'Quantity',
      keypad: {
        kind: NumberKind.QTY,
        accepts: async (page, line, entered) => (await accepts?.(page, line, changed(line, entered), field)) ?? true,
        write: (line, entered) => {
          const now = changed(line, entered);
          return { [field]: entered, QTY_SUM: now.QTY_SUM, ...follow?.(now) } as Partial<Line>;
        },
        ...(goals[field] ?? { next, inView: next }),
      },
    };
  };
  return [
    { field: 'QTY_SUM', header: sum, type: 'Quantity' },
    count('CPT_QTY', '양품수량', 'CCS_QTY'),
    count('CCS_QTY', '특채수량', 'DFT_QTY'),
    count('DFT_QTY', '불량수량', 'DFT_QTY'),
  ];
};

/**
 * The quantities with price and amount. An amount follows from the number just entered and is rounded as that one is; typed, it stands
 * for itself.
 */
export const costColumns = <Head, Line extends CostedLine>(columns: CountColumns<Head, Line>): LineColumn<Head, Line>[] => {
  const amount = (line: Line, kind: NumberKind) =>
    ({ AMT: AmountCalc.numberFormatter(numberOf(line.QTY_SUM) * numberOf(line.UC), kind) }) as Partial<Line>;
  const { goals } = columns;
  const costed: CountColumns<Head, Line> = {
    ...columns,
    follow: (changed) => ({ ...amount(changed, NumberKind.QTY), ...columns.follow?.(changed) }),
    goals: { DFT_QTY: { next: 'UC', inView: 'AMT' }, ...goals },
  };
  const numbers: LineColumn<Head, Line>[] = [
    ...countColumns(costed),
    {
      field: 'UC',
      header: '단가',
      type: 'Price',
      keypad: {
        kind: NumberKind.UC,
        write: (line, UC) => ({ UC, ...amount({ ...line, UC }, NumberKind.UC) }) as Partial<Line>,
        ...(goals.UC ?? { next: 'AMT', inView: 'AMT' }),
      },
    },
    {
      field: 'AMT',
      header: '금액',
      type: 'AmtKor',
      keypad: {
        kind: NumberKind.AMT_KOR,
        write: (_line, AMT) => ({ AMT }) as Partial<Line>,
        ...(goals.AMT ?? { next: 'AMT', inView: 'AMT' }),
      },
    },
  ];
  // A stray tap beneath the last line says nothing.
  return numbers.map((column) => ({ ...column, usable: ({ ITM_CD }) => ITM_CD !== '' }));
};
