import { check, confirm, exclude } from '../../engine/delete-flow';
import type { DocumentKind } from '../../engine/document-kind';
import { type CostedLine, type costColumns, emptyCostedLine, scannedGoods } from '../../families/document/count-columns';
import type { DocumentDeclaration, DocumentTab, SheetDeclaration } from '../../families/document/document-declaration';
import { headCodes } from '../../families/document/head-codes';
import { picField, pickedBiz } from '../../families/document/head-fields';
import { projectColumn } from '../../families/document/line-columns';
import { type Booking, warehouseBears, withoutShortBookings } from '../../families/document/stock-booking';
import { type StockDocumentHead, costedColumns, stockDocument } from '../../families/document/stock-document';
import { closedMonthOf, stockMonths } from '../../families/document/stock-months';
import { userBiz, userIaKind, userStorage } from '../../families/document/user-defaults';
import { headPlaces } from '../../families/places';
import { ApiPaths } from '../../services/api-paths';
import { EnvSettings } from '../../services/env-settings';
import { getParamsType } from '../../services/help-dialog-types';
import type { StockDirection } from '../../services/stock-check-service';

/** "2" adds to the stock, "1" takes from it. */
export const directions = { 2: '재고조정(+)', 1: '재고조정(-)' } as const;
export const directionOf = ({ IA_SEC }: { IA_SEC: string }): StockDirection => (IA_SEC === '2' ? 'IN' : 'OUT');

const codes = headCodes(
  { bizInfo: 'BIZ_CD', iaKindInfo: 'IA_KIND', storageInfo: 'STORAGE_CD', lctInfo: 'LCT_CD', picInfo: 'PIC_CD' },
  { iaDate: 'IA_DT', iaSec: 'IA_SEC', etc1: 'ETC1' },
);

/** The head as the pages hold it. */
export type AdjustmentFields = typeof codes.empty & StockDocumentHead & { iaNo: string };

/** One adjustment as the lists get it. */
export type AdjustmentRow = ReturnType<typeof codes.row> & Record<'IA_NO' | 'IA_SEC_NM' | 'DEPT_EMP_CD', string>;

export interface AdjustmentLine extends CostedLine, Partial<ReturnType<typeof codes.codes>> {
  IA_NO?: string;
  PJT_CD?: string | null;
  PJT_NM: string | null;
}

const adjustmentOf = (iaSec: string): DocumentKind<AdjustmentFields, AdjustmentLine> => ({
  ...stockDocument({
    ...{ word: '조정', date: 'iaDate', codes },
    save: {
      closed: { ERR_01: '물류재고마감 되어 수정 할 수 없습니다.' },
      head: { ERR_01: '재고마감 되어 수정 할 수 없습니다.' },
      ...{ notNumbered: 'ERR_02', gone: 'ERR_03', lineGone: 'ERR_04' },
    },
    deleteCheck: { closed: { ERR_01: '물류재고마감 되어 삭제 할 수 없습니다.' }, gone: 'ERR_02' },
  }),
  number: { head: 'iaNo', field: 'IA_NO' },
  paths: {
    save: ApiPaths.PM_INV.PM_ADJUST_SAVE,
    select: ApiPaths.PM_INV.PM_ADJUST_SELECT,
    deleteCheck: ApiPaths.PM_INV.PM_ADJUST_DEL_CHECK,
    delete: ApiPaths.PM_INV.PM_ADJUST_DELETE,
  },
  emptyHead: { ...codes.empty, iaNo: '', iaSec, isCloseYn: false },
  newLine: () => ({ ...emptyCostedLine, PJT_NM: null }),
  headComplete: (head) => !!(head.iaDate && head.storageInfo.cd),
  lineComplete: (line) => !!line.ITM_NM,
});

/** An existing one tells its direction itself. */
export const adjustment = adjustmentOf('');

const placeOf = (head: AdjustmentFields) => ({
  BIZ_CD: head.bizInfo.cd,
  STORAGE_CD: head.storageInfo.cd,
  STORAGE_NM: head.storageInfo.nm,
  LCT_CD: head.lctInfo.cd,
  IN_OUT: directionOf({ IA_SEC: head.iaSec }),
});
const booking: Booking<AdjustmentFields, AdjustmentLine> = (_line, head) => placeOf(head);

/** Lines can't be entered into a month that is closed for all stock; nor is a date chosen that is closed for production's alone. */
const months = stockMonths<AdjustmentFields>('iaDate', { closed: () => '물류재고마감' });
const newMonths = stockMonths<AdjustmentFields>('iaDate', { closedBy: ['PM_CLOSE_YN', 'PD_CLOSE_YN'] });

interface Rules {
  isNew: boolean;
  /** Element ids, by which warnings find the fields. */
  ids: Record<'biz' | 'date' | 'kind' | 'storage', string>;
  goals: Parameters<typeof costColumns<AdjustmentFields, AdjustmentLine>>[0]['goals'];
}

function sheet({ isNew, ids, goals }: Rules, kind = adjustment) {
  const { locked } = kind;
  const { unit, date } = isNew ? newMonths : months;
  const places = headPlaces({
    bizInfo: { kind: 'biz', label: '사업장', id: ids.biz },
    storageInfo: { kind: 'storage', label: '창고', in: 'bizInfo', id: ids.storage },
    lctInfo: { kind: 'location', label: '장소', in: 'storageInfo' },
  });
  const columns = costedColumns<AdjustmentFields, AdjustmentLine>({
    ...{ isNew, booking, months, date: 'iaDate', sum: '조정수량', more: [projectColumn] },
    goals: {
      UC: { next: 'AMT', inView: 'PJT_NM' },
      AMT: {
        next: () => (EnvSettings.PJT_YN === '1' ? 'PJT_NM' : 'LOT_NO'),
        inView: () => (EnvSettings.PJT_YN === '1' ? 'LOT_NO' : 'ETC2'),
      },
      ...goals,
    },
  });
  return {
    kind,
    head: [
      [
        { ...places.bizInfo, required: true, locked: (head) => head.iaNo !== '', ...unit },
        { name: 'iaNo', label: '조정번호', control: 'shown' },
      ],
      [
        { name: 'iaDate', label: '조정일자', control: 'date', id: ids.date, required: true, locked, ...date },
        {
          ...{ name: 'iaKindInfo', label: '조정유형', control: 'lookup', id: ids.kind, required: true, locked },
          lookup: ({ controlhelper }) => controlhelper.SetIaKindDialog(),
        },
      ],
      [
        { ...places.storageInfo, required: true, locked, accepts: warehouseBears(placeOf, 'CPT_QTY') },
        { ...places.lctInfo, clearable: true, locked: (head) => locked(head) || EnvSettings.LCT_YN !== '1' },
      ],
      [
        { ...picField, locked },
        { name: 'etc1', label: '비고1', control: 'text', locked },
      ],
    ],
    headMissing: '조정정보를 등록하시기 바랍니다.',
    columns,
    quantity: 'CPT_QTY',
    deletion: (page) => [confirm, check, withoutShortBookings(page, booking, 'CPT_QTY'), exclude('untick')],
    barcode: { params: getParamsType, stock: placeOf, line: scannedGoods },
  } satisfies Omit<SheetDeclaration<AdjustmentFields, AdjustmentLine>, 'open'>;
}

/** What is found too much and what is missing are documents of their own. */
export const newAdjustment = (iaSec: '2' | '1', tab: 'tab1' | 'tab2'): DocumentTab<AdjustmentFields, AdjustmentLine> => ({
  ...sheet(
    {
      isNew: true,
      ids: { biz: `${tab}Biz`, date: `${tab}Date`, kind: `${tab}IaKind`, storage: `${tab}Storage` },
      goals: { CPT_QTY: { next: 'CPT_QTY', inView: 'CCS_QTY' }, ...(iaSec === '1' && { CCS_QTY: { next: 'CCS_QTY', inView: 'DFT_QTY' } }) },
    },
    adjustmentOf(iaSec),
  ),
  label: directions[iaSec],
  open: (_row, common) => ({
    ...adjustmentOf(iaSec).emptyHead,
    bizInfo: userBiz(),
    iaDate: common.getToday(),
    iaKindInfo: userIaKind(),
    storageInfo: userStorage(directionOf({ IA_SEC: iaSec })),
  }),
});

export const savedAdjustment = {
  ...sheet({ isNew: false, ids: { biz: 'bizCtrl', date: 'iaDateCtrl', kind: 'iaKindCtrl', storage: 'storageCtrl' }, goals: {} }),
  labels: ({ IA_SEC_NM }) => [IA_SEC_NM],
  open: (row, common) => ({
    ...adjustment.emptyHead,
    ...codes.read(row),
    bizInfo: pickedBiz(row),
    iaNo: row.IA_NO,
    isCloseYn: closedMonthOf(row.BIZ_CD, row.IA_DT, common) !== '',
  }),
} satisfies Partial<DocumentDeclaration<AdjustmentFields, AdjustmentLine, AdjustmentRow>>;

/** What the list takes back. Unit and direction are settled. */
export const adjustmentRow = (head: AdjustmentFields): Partial<AdjustmentRow> => {
  const { BIZ_CD, BIZ_NM, IA_SEC, ...row } = codes.row(head);
  return row;
};
