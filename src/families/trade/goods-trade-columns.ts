import type { DeleteStep } from '../../engine/delete-flow';
import type { Keyed } from '../../engine/rows';
import { numberOf } from '../../services/amount-calc';
import { EnvSettings } from '../../services/env-settings';
import type { StockDirection } from '../../services/stock-check-service';
import type { DocumentTools, Keypad, LineColumn } from '../document/document-declaration';
import { type Booking, type LotLine, bookedLotColumn, bookingAllows, stockBears, withoutShortBookings } from '../stock/stock-booking';
import type { StockHead } from '../stock/stock-head';

/** Lines of goods that change hands with a partner: each lies in a warehouse, perhaps at a location there and with a lot number. */
export interface StoredLine extends LotLine {
  STORAGE_CD: string | null;
  STORAGE_NM: string | null;
  LCT_CD: string | null;
  LCT_NM: string | null;
}

export const noPlace = { STORAGE_CD: null, STORAGE_NM: null, LCT_CD: null, LCT_NM: null, LOT_YN: '', LOT_NO: null } as const;

/** Where new lines lie: given to each when its item is chosen. */
export const storageDefaults = (head: StockHead): Pick<StoredLine, 'STORAGE_CD' | 'STORAGE_NM' | 'LCT_CD' | 'LCT_NM'> => ({
  STORAGE_CD: head.storageInfo.cd,
  STORAGE_NM: head.storageInfo.nm,
  LCT_CD: head.lctInfo.cd,
  LCT_NM: head.lctInfo.nm,
});

/** Another warehouse must hold the line's whole quantity. */
export const storageColumn = (direction: StockDirection, quantity: string): LineColumn<StockHead, StoredLine> => ({
  field: 'STORAGE_NM',
  header: '창고',
  width: 100,
  required: true,
  button: 'search',
  code: 'STORAGE_CD',
  search: async ({ gridhelper, head }) => {
    const storage = await gridhelper.SetStorageDialog(head().bizInfo.cd);
    return storage && { STORAGE_CD: storage.cd, STORAGE_NM: storage.nm, LCT_CD: '', LCT_NM: '' };
  },
  accepts: (page, line, place) => stockSuffices(page, { ...line, ...place }, direction, quantityOf(line, quantity)),
});

export const locationColumn: LineColumn<StockHead, StoredLine> = {
  field: 'LCT_NM',
  header: '장소',
  width: 100,
  button: 'searchWithClear',
  code: 'LCT_CD',
  hasButtons: () => EnvSettings.LCT_YN === '1',
  search: async (page, line) => {
    if (!line.STORAGE_CD) return void page.warnLine('창고를 입력하세요.', line, 'STORAGE_NM');
    const location = await page.gridhelper.SetLctDialog(page.head().bizInfo.cd, line.STORAGE_CD);
    return location && { LCT_CD: location.cd, LCT_NM: location.nm };
  },
  clear: { LCT_CD: '', LCT_NM: '' },
};

/** Goods go into the warehouse of their line or out of it. A line that has none yet will lie in that of the head. */
const inOwnWarehouse =
  (direction: StockDirection): Booking<StockHead, StoredLine> =>
  (line, head) => ({
    BIZ_CD: head.bizInfo.cd,
    STORAGE_CD: line.STORAGE_CD || head.storageInfo.cd,
    STORAGE_NM: line.STORAGE_NM || head.storageInfo.nm,
    LCT_CD: line.LCT_CD,
    IN_OUT: direction,
  });

/** Goods that leave the head's warehouse belong to a lot that lies there. Those that come in may join one from elsewhere. */
export const lotColumn = <Head extends StockHead>(
  direction: StockDirection,
  quantity: string,
  date: (head: Head) => string,
): LineColumn<Head, StoredLine> => {
  const booking: Booking<StockHead, StoredLine> = (line, head) => ({
    ...inOwnWarehouse(direction)(line, head),
    ...(direction === 'IN' && { STORAGE_CD: line.STORAGE_CD ?? '' }),
  });
  return bookedLotColumn(booking, quantity as keyof StoredLine, date);
};

export const stockAllows = (direction: StockDirection, quantity: string): NonNullable<Keypad<StockHead, StoredLine>['accepts']> =>
  bookingAllows(inOwnWarehouse(direction), quantity as keyof StoredLine);

export const withoutShortLines = <Line extends StoredLine>(
  page: DocumentTools<StockHead>,
  direction: StockDirection,
  quantity: keyof Line & string,
): DeleteStep<Keyed<Line>> => withoutShortBookings<StockHead, Line>(page, inOwnWarehouse(direction), quantity);

const stockSuffices = (page: DocumentTools<StockHead>, line: StoredLine, direction: StockDirection, change: number): Promise<boolean> =>
  stockBears(page, line, inOwnWarehouse(direction)(line, page.head()), change);

const quantityOf = (line: StoredLine, quantity: string): number => numberOf(line[quantity as keyof StoredLine]);
