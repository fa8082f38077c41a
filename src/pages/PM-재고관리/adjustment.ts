/*
 * Declares the stock adjustment, from its server fields to the pages and the list built on it.
 * `adjustmentOf` makes the document for a direction: the two entry tabs each make their own, while
 * the saved pages and the list share `adjustment`. Names, locks and bookings taken from
 * `adjustment` also go into the head and columns of the entry tabs, so it has to be made before
 * them. New and saved documents differ in the months they may be dated into and in where the
 * cursor goes between quantities.
 */
import type { Road } from '../../engine/reply-table';
import { stateCriterion } from '../../families/document-list/criteria';
import type { DocumentTab, HeadField } from '../../families/document/document-declaration';
import { headCodes } from '../../families/document/head-codes';
import { projectColumn } from '../../families/document/line-columns';
import { userIaKind, userStorage } from '../../families/document/user-defaults';
import type { FormRow } from '../../families/field-form/form-field';
import { type CostedLine, emptyCostedLine } from '../../families/stock/count-columns';
import { goodsIn, warehouseBears } from '../../families/stock/stock-booking';
import { type StockDocumentHead, costedColumns, stockDocument } from '../../families/stock/stock-document';
import { stockDocumentList } from '../../families/stock/stock-document-list';
import { stockPlaces } from '../../families/stock/stock-head';
import { type StockMonths, stockMonths } from '../../families/stock/stock-months';
import { ApiPaths, documentPaths } from '../../services/api-paths';
import { EnvSettings } from '../../services/env-settings';
import type { StockDirection } from '../../services/stock-check-service';

/** "2" adds to the stock, "1" takes from it. */
const directions = { 2: '재고조정(+)', 1: '재고조정(-)' } as const;
/**
 * Whatever isn't '2' counts as taking from the stock, so '2' gives 'IN' and '1' gives 'OUT'.
 */
export const directionOf = ({ IA_SEC }: { IA_SEC: string }): StockDirection => (IA_SEC === '2' ? 'IN' : 'OUT');

/**
 * Pairs the names in the head with the server's. `Fields` and `AdjustmentRow` are derived from it,
 * so a pair added here reaches both types.
 */
const records = headCodes({
  bizInfo: 'BIZ_CD',
  iaKindInfo: 'IA_KIND',
  storageInfo: 'STORAGE_CD',
  lctInfo: 'LCT_CD',
  picInfo: 'PIC_CD',
  iaDate: 'IA_DT',
  iaSec: 'IA_SEC',
  etc1: 'ETC1',
});

/**
 * The number is declared apart from `records`, so it is added here, as `IA_NO` is to the row
 * below.
 */
type Fields = typeof records.empty & StockDocumentHead & { iaNo: string };

/** One adjustment as the lists get it. */
type AdjustmentRow = ReturnType<typeof records.row> & Record<'IA_NO' | 'IA_SEC_NM', string>;

interface Line extends CostedLine {
  IA_NO?: string;
  PJT_CD?: string | null;
  /**
   * Must be present, even if null, which is why `newLine` sets it.
   */
  PJT_NM: string | null;
}

/**
 * Typed over `Road`, so that a new road doesn't compile without its text.
 */
const closedMonth: Record<Road, string> = {
  line: '물류재고마감 되어 수정 할 수 없습니다.',
  head: '재고마감 되어 수정 할 수 없습니다.',
  barcode: '물류재고마감 되어 수정 할 수 없습니다.',
  deleteCheck: '물류재고마감 되어 삭제 할 수 없습니다.',
};

/** What is found too much and what is missing are documents of their own. An existing one tells its direction itself. */
const adjustmentOf = (iaSec: string) =>
  stockDocument<Fields, Line, AdjustmentRow>({
    word: '조정',
    number: { head: 'iaNo', field: 'IA_NO' },
    date: 'iaDate',
    records,
    paths: documentPaths(ApiPaths.PM_INV, 'PM_ADJUST'),
    codes: {
      save: { monthClosed: 'ERR_01', noNumber: 'ERR_02', gone: 'ERR_03', lineGone: 'ERR_04' },
      delete: { monthClosed: 'ERR_01', gone: 'ERR_02' },
    },
    closed: (road) => ({ monthClosed: closedMonth[road] }),
    emptyHead: { ...records.empty, iaNo: '', iaSec, isCloseYn: false },
    // A function, so that each new line is an object of its own.
    newLine: () => ({ ...emptyCostedLine, PJT_NM: null }),
    // The usual warehouse depends on the direction: the '2' tab asks for the one for 'IN', the '1'
    // tab for the one for 'OUT'.
    usual: () => ({ iaKindInfo: userIaKind(), storageInfo: userStorage(directionOf({ IA_SEC: iaSec })) }),
    // Reads the direction from the head and not from the parameter, because the saved documents
    // share one declaration. A saved head with `iaSec` '2' is booked as 'IN'.
    booked: (head) => goodsIn(head, directionOf({ IA_SEC: head.iaSec })),
    months: stockMonths('iaDate', { closed: () => '물류재고마감' }),
  });

export const adjustment = adjustmentOf('');
const { declared, fields, isNumbered } = adjustment;
const { locked } = adjustment.kind;

/** A new one isn't dated into a month either that is closed for production's stock alone. */
const newMonths = stockMonths<Fields>('iaDate', { closedBy: ['PM_CLOSE_YN', 'PD_CLOSE_YN'] });

/**
 * Taken from the second parameter of `costedColumns`, so the two can't drift apart.
 */
type Goals = Parameters<typeof costedColumns<Fields, Line>>[1]['goals'];

/** A new document's months are those of `newMonths`. */
const head = ({ unit, date }: StockMonths<Fields>): readonly FormRow<HeadField<Fields>>[] => [
  [{ ...stockPlaces.bizInfo, ...unit, locked: isNumbered }, fields.number],
  [
    { ...fields.date, ...date },
    {
      name: 'iaKindInfo',
      label: '조정유형',
      control: 'lookup',
      required: true,
      locked,
      lookup: ({ controlhelper }) => controlhelper.SetIaKindDialog(),
    },
  ],
  [
    { ...stockPlaces.storageInfo, locked, accepts: warehouseBears(declared.booked, 'CPT_QTY') },
    { ...stockPlaces.lctInfo, locked },
  ],
  [fields.pic, fields.remark],
];

/**
 * The caller's goals are spread last, so they can add to those for `UC` and `AMT` or replace them.
 */
const columns = (isNew: boolean, goals: Goals = {}) =>
  costedColumns<Fields, Line>(declared, {
    isNew,
    more: [projectColumn],
    goals: {
      UC: { next: 'AMT', inView: 'PJT_NM' },
      AMT: {
        // Functions, so that the setting is read when the goal is needed and not when the module
        // loads. With `PJT_YN` '1' the amount leads to `PJT_NM` with `LOT_NO` kept in view,
        // otherwise to `LOT_NO` with `ETC2` in view.
        next: () => (EnvSettings.PJT_YN === '1' ? 'PJT_NM' : 'LOT_NO'),
        inView: () => (EnvSettings.PJT_YN === '1' ? 'LOT_NO' : 'ETC2'),
      },
      ...goals,
    },
  });

/**
 * Both tabs name `CPT_QTY` as its own next goal. Only the taking tab, '1', does the same for
 * `CCS_QTY`: for '2' the condition is false, and spreading false adds nothing.
 */
export const newAdjustment = (iaSec: '2' | '1'): DocumentTab<Fields, Line> => ({
  ...adjustmentOf(iaSec).entry,
  label: directions[iaSec],
  head: head(newMonths),
  columns: columns(true, {
    CPT_QTY: { next: 'CPT_QTY', inView: 'CCS_QTY' },
    ...(iaSec === '1' && { CCS_QTY: { next: 'CCS_QTY', inView: 'DFT_QTY' } }),
  }),
});

/**
 * Its months are the ones declared with the document, not `newMonths`, and its columns keep the
 * common goals alone.
 */
export const savedAdjustment = {
  ...adjustment.edit,
  labels: ({ IA_SEC_NM }: AdjustmentRow) => [IA_SEC_NM],
  head: head(declared.months),
  columns: columns(false),
};

/**
 * Reversed because `Object.entries` lists '1' before '2' however they are written, so the adding
 * direction comes first, as it does among the entry tabs.
 */
export const adjustmentList = stockDocumentList(adjustment, {
  caption: '재고조정정보',
  date: { field: 'IA_DT', from: 'frIaDate', to: 'toIaDate' },
  state: stateCriterion('iaSec', '조정구분', 'IA_SEC', Object.entries(directions).reverse()),
  columns: [
    { field: 'STORAGE_NM', header: '창고' },
    { field: 'LCT_NM', header: '장소' },
    { field: 'IA_KIND_NM', header: '조정유형', align: 'center' },
    { field: 'PIC_NM', header: '담당자' },
    { field: 'ETC1', header: '비고1' },
    { field: 'IA_SEC_NM', header: '조정구분', align: 'center' },
    { field: 'BIZ_NM', header: '사업장' },
  ],
  table: 'PM_ADJUST',
  direction: (row: AdjustmentRow) => directionOf(row),
});
