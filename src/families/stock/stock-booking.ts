import type { DeleteStep } from '../../engine/delete-flow';
import type { DocumentLine } from '../../engine/document-kind';
import { type Keyed, sameRow } from '../../engine/rows';
import { numberOf } from '../../services/amount-calc';
import { EnvSettings } from '../../services/env-settings';
import { getParamsType } from '../../services/help-dialog-types';
import type { StockChange, StockDirection, StockMove } from '../../services/stock-check-service';
import type { DocumentTools, HeadField, Keypad, LineColumn } from '../document/document-declaration';
import type { Picked } from '../document/head-fields';

type Goods = 'ITM_CD' | 'QTY';

/** What becomes of a line's goods: they come into a warehouse or leave it, or they go on to another one. */
export type Booked = (Omit<StockChange, Goods> | (Omit<StockMove, Goods> & { IS_MOVE: 'Y' })) & { LCT_CD?: string | null };

/** Where the goods of a line lie and which way they go. Some kinds say it in the line, others in the head. */
export type Booking<Head, Line> = (line: Line, head: Head) => Booked;

/** Where the goods lie and which way they go, of documents whose head says it for all lines. */
export const goodsIn = (
  { bizInfo, storageInfo, lctInfo }: Record<'bizInfo' | 'storageInfo', Picked> & { lctInfo?: Picked },
  IN_OUT: StockDirection,
) => ({ BIZ_CD: bizInfo.cd, STORAGE_CD: storageInfo.cd, STORAGE_NM: storageInfo.nm, LCT_CD: lctInfo?.cd, IN_OUT });

/** Whether the warehouses can bear that the line's quantity changes so much. */
export async function stockBears<Head, Line extends DocumentLine>(
  { endQtyHelper }: DocumentTools<Head>,
  { ITM_CD }: Line,
  booked: Booked,
  change: number,
): Promise<boolean> {
  const goods = { ITM_CD, QTY: change };
  const { result } = await ('IS_MOVE' in booked
    ? endQtyHelper.checkMoveSingleStorageSingleDetailEndQty({ ...booked, ...goods })
    : endQtyHelper.checkSingleStorageSingleDetailEndQty({ ...booked, ...goods }));
  return result === 'enough';
}

/** Whether the warehouses can bear another number in the line's quantity. */
export const bookingAllows =
  <Head, Line extends DocumentLine>(
    booking: Booking<Head, Line>,
    quantity: keyof Line & string,
  ): NonNullable<Keypad<Head, Line>['accepts']> =>
  (page, line, entered) =>
    stockBears(page, line, booking(line, page.lineHead()), entered - numberOf(line[quantity]));

/** Leaves out the lines whose goods the warehouses can't give back. */
export const withoutShortBookings =
  <Head, Line extends DocumentLine>(
    page: DocumentTools<Head>,
    booking: Booking<Head, Line>,
    quantity: keyof Line & string,
  ): DeleteStep<Keyed<Line>> =>
  async (flow, run) => {
    const short = await shortLines(page, booking, quantity, run.rows);
    run.rows = run.rows.filter((line) => !short?.some(sameRow(line)));
    if (short?.length) flow.select(run.rows);
    return short !== undefined;
  };

/**
 * Keeps the lines whose goods the warehouses can't give back together with those that the server doesn't let go, so that the user is told
 * of all at once.
 */
export const keepShortBookings =
  <Head, Line extends DocumentLine>(
    page: DocumentTools<Head>,
    booking: Booking<Head, Line>,
    quantity: keyof Line & string,
  ): DeleteStep<Keyed<Line>> =>
  async (flow, run) => {
    const short = await shortLines(page, booking, quantity, run.rows);
    run.kept = new Set([...run.kept, ...(short ?? []).map((line) => String(line[flow.key]))]);
    return short !== undefined;
  };

/** Another warehouse in the head takes all lines along: it must be able to bear them. */
export const warehouseBears =
  <Head>(booked: (head: Head) => Booked, quantity: string): NonNullable<HeadField<Head>['accepts']> =>
  async (page, changed) => {
    const lines = page.lines().filter(({ ITM_CD }) => ITM_CD);
    const request = { ...booked(changed), QTY_COL: quantity as never };
    const { result } = await page.endQtyHelper.checkSingleStorageMultiDetailEndQty(lines, request);
    return result === 'enough' ? {} : undefined;
  };

/** Undefined: nobody could tell, and the user knows why. */
async function shortLines<Head, Line extends DocumentLine>(
  page: DocumentTools<Head>,
  booking: Booking<Head, Line>,
  quantity: keyof Line & string,
  lines: readonly Keyed<Line>[],
): Promise<readonly Keyed<Line>[] | undefined> {
  const { endQtyHelper } = page;
  const head = page.lineHead();
  const booked = lines.map((line) => ({ ...line, ...booking(line, head) }));
  const [first] = booked;
  if (!first) return [];
  const request = { ...booking(first, head), QTY_COL: quantity };
  const { result, rows } = await ('IS_MOVE' in request
    ? endQtyHelper.checkMoveDeleteMultiDetailEndQty(booked, request)
    : endQtyHelper.checkMultiStorageMultiDetailEndQty(booked, { ...request, IS_DEL: 'Y' }));
  return result === 'failed' ? undefined : rows;
}

/** A line whose item may have lot numbers. */
export interface LotLine extends DocumentLine {
  /** Not empty: it has. */
  LOT_YN?: string | null;
  LOT_NO: string | null;
}

/** Whether the line's item has lot numbers. Of one that has none, the server may send no flag at all. */
export const hasLots = ({ LOT_YN }: LotLine): boolean => EnvSettings.LOT_YN === '1' && !!LOT_YN;

/** Lots that go out are chosen from those that lie there; what comes in may join any. A negative quantity goes the other way. */
export const bookedLotColumn = <Head extends { bizInfo: { cd: string } }, Line extends LotLine>(
  booking: Booking<Head, Line>,
  quantity: keyof Line & string,
  date: (head: Head) => string,
): LineColumn<Head, Line> => ({
  field: 'LOT_NO',
  header: 'LOT NO.',
  width: 100,
  button: 'searchWithClear',
  hasButtons: hasLots,
  search: async (page, line) => {
    const head = page.lineHead();
    const booked = booking(line, head);
    const comesIn = 'IN_OUT' in booked && booked.IN_OUT === 'IN';
    const LOT_NO = await page.gridhelper.SetLotDialog({
      ...getParamsType(),
      P_CODE2: head.bizInfo.cd,
      P_CODE3: date(head).slice(0, 4),
      P_CODE4: booked.STORAGE_CD,
      P_CODE5: booked.LCT_CD ?? '',
      P_CODE6: EnvSettings.LCT_YN,
      P_CODE7: line.ITM_CD,
      P_CODE8: comesIn === numberOf(line[quantity]) >= 0 ? '1' : '0',
    });
    return LOT_NO === undefined ? undefined : ({ LOT_NO } as Partial<Line>);
  },
  clear: { LOT_NO: '' } as Partial<Line>,
});
