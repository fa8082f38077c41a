/*
 * Supplies what documents that move stock need: head fields for the default warehouse and
 * location, line columns for warehouse, location and lot, and the checks against the stock. A pick
 * in a column yields a partial line, which the caller writes once the column's accepts, if it has
 * one, agrees. Changes of warehouse and of quantity both end in the same single-line stock
 * question, asked with a signed change. Deleting asks about all chosen lines at once and goes on
 * with those that the stock can spare.
 */
import type { DeleteStep } from '../../engine/delete-flow';
import type { DocumentLine } from '../../engine/document-kind';
import { numberOf } from '../../services/amount-calc';
import { EnvSettings } from '../../services/env-settings';
import type { StockDirection } from '../../services/stock-check-service';
import { getParamsType } from '../../services/help-dialog-types';
import type { DocumentTools, HeadField, Keypad, LineColumn } from './document-declaration';
import { type Picked, type PickedBiz, notPicked } from './head-fields';

/** Lines that move stock: each lies in a warehouse, perhaps at a location there and with a lot number. */
export interface StockLine extends DocumentLine {
  STORAGE_CD: string | null;
  STORAGE_NM: string | null;
  LCT_CD: string | null;
  LCT_NM: string | null;
  /** Not empty: the item has lot numbers. */
  LOT_YN: string;
  LOT_NO: string | null;
}

/**
 * The empty LOT_YN also keeps the lot column unusable until an item sets it.
 */
export const noPlace = { STORAGE_CD: null, STORAGE_NM: null, LCT_CD: null, LCT_NM: null, LOT_YN: '', LOT_NO: null } as const;

export interface StockHead {
  bizInfo: PickedBiz;
  /** For new lines. */
  storageInfo: Picked;
  lctInfo: Picked;
}

/** Where new lines lie: given to each when its item is chosen. */
export const storageDefaults = (head: StockHead): Pick<StockLine, 'STORAGE_CD' | 'STORAGE_NM' | 'LCT_CD' | 'LCT_NM'> => ({
  STORAGE_CD: head.storageInfo.cd,
  STORAGE_NM: head.storageInfo.nm,
  LCT_CD: head.lctInfo.cd,
  LCT_NM: head.lctInfo.nm,
});

const bizFirst = { field: 'bizInfo', message: '사업장을 먼저 입력하세요.' } as const;

export const storageField: HeadField<StockHead> = {
  name: 'storageInfo',
  label: '창고',
  control: 'lookup',
  id: 'storageCtrl',
  required: true,
  needs: [bizFirst],
  lookup: ({ controlhelper, head }) => controlhelper.SetStorageDialog(head().bizInfo.cd),
  // The location was looked up within the old warehouse, so it is emptied in the same change that
  // brings the other one.
  follow: () => ({ lctInfo: notPicked }),
  effect: 'none',
};

export const locationField: HeadField<StockHead> = {
  name: 'lctInfo',
  label: '장소',
  control: 'lookup',
  clearable: true,
  clearLocked: () => false,
  needs: [bizFirst, { field: 'storageInfo', message: '창고를 먼저 입력하세요.' }],
  lookup: ({ controlhelper, head }) => controlhelper.SetLctDialog(head().bizInfo.cd, head().storageInfo.cd),
  effect: 'none',
};

/** Another warehouse must hold the line's whole quantity. */
export const storageColumn = (direction: StockDirection, quantity: string): LineColumn<StockHead, StockLine> => ({
  field: 'STORAGE_NM',
  header: '창고',
  width: 100,
  required: true,
  button: 'search',
  code: 'STORAGE_CD',
  search: async ({ gridhelper, head }) => {
    const storage = await gridhelper.SetStorageDialog(head().bizInfo.cd);
    // The location goes with the old warehouse here too. A dialog that yields nothing passes on
    // its empty result, and the line stays as it was.
    return storage && { STORAGE_CD: storage.cd, STORAGE_NM: storage.nm, LCT_CD: '', LCT_NM: '' };
  },
  // The found place is laid over a copy of the line, so that the stock question names the chosen
  // warehouse before the line itself holds it.
  accepts: (page, line, place) => stockSuffices(page, { ...line, ...place }, direction, quantityOf(line, quantity)),
});

export const locationColumn: LineColumn<StockHead, StockLine> = {
  field: 'LCT_NM',
  header: '장소',
  width: 100,
  button: 'searchWithClear',
  code: 'LCT_CD',
  usable: () => EnvSettings.LCT_YN === '1',
  search: async (page, line) => {
    // Locations are looked up per warehouse. Unlike the lot search, this doesn't fall back on the
    // head's warehouse: the line must have its own, and undefined means that nothing is entered.
    if (!line.STORAGE_CD) return void page.warnLine('창고를 입력하세요.', line, 'STORAGE_NM');
    const location = await page.gridhelper.SetLctDialog(page.head().bizInfo.cd, line.STORAGE_CD);
    return location && { LCT_CD: location.cd, LCT_NM: location.nm };
  },
  clear: { LCT_CD: '', LCT_NM: '' },
};

/**
 * Lots that go out are chosen from the stock; a negative quantity brings goods in. A line that has no warehouse yet will lie in
 * that of the head.
 */
export const lotColumn = <Head extends StockHead>(
  direction: StockDirection,
  quantity: string,
  date: (head: Head) => string,
): LineColumn<Head, StockLine> => ({
  field: 'LOT_NO',
  header: 'LOT NO.',
  width: 100,
  button: 'searchWithClear',
  usable: (line) => EnvSettings.LOT_YN === '1' && line.LOT_YN !== '',
  search: async ({ gridhelper, head }, line) => {
    // P_CODE3 is the year, '2026' of '2026-03-02', so the date must begin with it. P_CODE8
    // compares two booleans, since >= binds tighter than ===: IN with 5 and OUT with -2 give '1',
    // IN with -2 and OUT with 5 give '0'. A quantity of 0 counts as positive.
    const LOT_NO = await gridhelper.SetLotDialog({
      ...getParamsType(),
      P_CODE2: head().bizInfo.cd,
      P_CODE3: date(head()).slice(0, 4),
      P_CODE4: line.STORAGE_CD || head().storageInfo.cd,
      P_CODE5: line.LCT_CD ?? '',
      P_CODE6: EnvSettings.LCT_YN,
      P_CODE7: line.ITM_CD,
      P_CODE8: (direction === 'IN') === quantityOf(line, quantity) >= 0 ? '1' : '0',
    });
    // Only undefined means that nothing was chosen; an empty lot number is still handed on as an
    // entry.
    return LOT_NO === undefined ? undefined : { LOT_NO };
  },
  clear: { LOT_NO: '' },
});

/** Whether the warehouse can bear the change of the line's quantity. */
export const stockAllows =
  (direction: StockDirection, quantity: string): NonNullable<Keypad<StockHead, StockLine>['accepts']> =>
  (page, line, entered) =>
    stockSuffices(page, line, direction, entered - quantityOf(line, quantity));

/** Leaves out the lines that the stock can't do without. */
export const withoutShortLines =
  <Line extends StockLine>(page: DocumentTools<StockHead>, direction: StockDirection, quantity: keyof Line & string): DeleteStep<Line> =>
  async (flow, run) => {
    const request = { BIZ_CD: page.head().bizInfo.cd, QTY_COL: quantity, IN_OUT: direction, IS_DEL: 'Y' } as const;
    const { result, rows } = await page.endQtyHelper.checkMultiStorageMultiDetailEndQty(run.rows, request as never);
    // Lines are compared by identity, so a copy of a row in the helper's answer would not be taken
    // out.
    run.rows = run.rows.filter((line) => !rows.includes(line));
    if (result === 'short') flow.select(run.rows);
    // A shortage still returns true, with run.rows already reduced, perhaps to none; only a failed
    // check returns false.
    return result !== 'failed';
  };

/**
 * The change is a difference, not the new total: raising a line from 10 to 12 asks about 2,
 * lowering it to 7 asks about -3. A move to another warehouse passes the full 10, because nothing
 * of the line lies there yet.
 */
async function stockSuffices(page: DocumentTools<StockHead>, line: StockLine, direction: StockDirection, change: number): Promise<boolean> {
  const { result } = await page.endQtyHelper.checkSingleStorageSingleDetailEndQty({
    BIZ_CD: page.head().bizInfo.cd,
    STORAGE_CD: line.STORAGE_CD ?? '',
    STORAGE_NM: line.STORAGE_NM ?? '',
    ITM_CD: line.ITM_CD,
    QTY: change,
    IN_OUT: direction,
  });
  // Every result but 'enough' refuses, a failed check included.
  return result === 'enough';
}

/**
 * The column's name is a plain string, so the cast hides a misspelt one from the compiler.
 */
const quantityOf = (line: StockLine, quantity: string): number => numberOf(line[quantity as keyof StockLine]);
