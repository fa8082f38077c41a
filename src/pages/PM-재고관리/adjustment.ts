import { type CostedLine, emptyCostedLine } from '../../families/document/count-columns';
import type { DocumentTab } from '../../families/document/document-declaration';
import { headCodes } from '../../families/document/head-codes';
import { projectColumn } from '../../families/document/line-columns';
import { goodsIn } from '../../families/document/stock-booking';
import { type StockDocumentHead, costedColumns, stockDocument } from '../../families/document/stock-document';
import { stockMonths } from '../../families/document/stock-months';
import { userIaKind, userStorage } from '../../families/document/user-defaults';
import { ApiPaths, documentPaths } from '../../services/api-paths';
import { EnvSettings } from '../../services/env-settings';
import type { StockDirection } from '../../services/stock-check-service';

/** "2" adds to the stock, "1" takes from it. */
export const directions = { 2: '재고조정(+)', 1: '재고조정(-)' } as const;
export const directionOf = ({ IA_SEC }: { IA_SEC: string }): StockDirection => (IA_SEC === '2' ? 'IN' : 'OUT');

const codes = headCodes(
  { bizInfo: 'BIZ_CD', iaKindInfo: 'IA_KIND', storageInfo: 'STORAGE_CD', lctInfo: 'LCT_CD', picInfo: 'PIC_CD' },
  { iaDate: 'IA_DT', iaSec: 'IA_SEC', etc1: 'ETC1' },
);

type Fields = typeof codes.empty & StockDocumentHead & { iaNo: string };

/** One adjustment as the lists get it. */
export type AdjustmentRow = ReturnType<typeof codes.row> & Record<'IA_NO' | 'IA_SEC_NM' | 'DEPT_EMP_CD', string>;

interface Line extends CostedLine {
  IA_NO?: string;
  PJT_CD?: string | null;
  PJT_NM: string | null;
}

/** What is found too much and what is missing are documents of their own. An existing one tells its direction itself. */
const adjustmentOf = (iaSec: string) =>
  stockDocument<Fields, Line, AdjustmentRow>({
    ...{ word: '조정', number: { head: 'iaNo', field: 'IA_NO' }, date: 'iaDate', codes },
    paths: documentPaths(ApiPaths.PM_INV, 'PM_ADJUST'),
    emptyHead: { ...codes.empty, iaNo: '', iaSec, isCloseYn: false },
    newLine: () => ({ ...emptyCostedLine, PJT_NM: null }),
    usual: () => ({ iaKindInfo: userIaKind(), storageInfo: userStorage(directionOf({ IA_SEC: iaSec })) }),
    booked: (head) => goodsIn(head, directionOf({ IA_SEC: head.iaSec })),
    months: stockMonths('iaDate', { closed: () => '물류재고마감' }),
    save: {
      closed: { ERR_01: '물류재고마감 되어 수정 할 수 없습니다.' },
      head: { ERR_01: '재고마감 되어 수정 할 수 없습니다.' },
      ...{ notNumbered: 'ERR_02', gone: 'ERR_03', lineGone: 'ERR_04' },
    },
    deleteCheck: { closed: { ERR_01: '물류재고마감 되어 삭제 할 수 없습니다.' }, gone: 'ERR_02' },
  });

export const adjustment = adjustmentOf('');

/** A new one isn't dated into a month either that is closed for production's stock alone. */
const newMonths = stockMonths<Fields>('iaDate', { closedBy: ['PM_CLOSE_YN', 'PD_CLOSE_YN'] });

type Goals = Parameters<typeof costedColumns<Fields, Line>>[1]['goals'];

const form = (isNew: boolean, goals: Goals = {}) => ({
  head: adjustment.head({
    beside: {
      ...{ name: 'iaKindInfo', label: '조정유형', control: 'lookup', required: true, locked: adjustment.kind.locked },
      lookup: ({ controlhelper }) => controlhelper.SetIaKindDialog(),
    },
    months: isNew ? newMonths : undefined,
  }),
  columns: costedColumns<Fields, Line>(adjustment.declared, {
    ...{ isNew, more: [projectColumn] },
    goals: {
      UC: { next: 'AMT', inView: 'PJT_NM' },
      AMT: {
        next: () => (EnvSettings.PJT_YN === '1' ? 'PJT_NM' : 'LOT_NO'),
        inView: () => (EnvSettings.PJT_YN === '1' ? 'LOT_NO' : 'ETC2'),
      },
      ...goals,
    },
  }),
});

export const newAdjustment = (iaSec: '2' | '1'): DocumentTab<Fields, Line> => ({
  ...adjustmentOf(iaSec).entry,
  ...form(true, {
    CPT_QTY: { next: 'CPT_QTY', inView: 'CCS_QTY' },
    ...(iaSec === '1' && { CCS_QTY: { next: 'CCS_QTY', inView: 'DFT_QTY' } }),
  }),
  label: directions[iaSec],
});

export const savedAdjustment = { ...adjustment.edit, ...form(false), labels: ({ IA_SEC_NM }: AdjustmentRow) => [IA_SEC_NM] };
