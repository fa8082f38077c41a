import { check, confirm, exclude } from '../../engine/delete-flow';
import type { DocumentKind } from '../../engine/document-kind';
import { type CostedLine, emptyCostedLine, scannedGoods } from '../../families/document/count-columns';
import type { HeadField, SheetDeclaration } from '../../families/document/document-declaration';
import { headCodes } from '../../families/document/head-codes';
import { type Picked, picField, pickedBiz } from '../../families/document/head-fields';
import { type Booking, keepShortBookings, warehouseBears } from '../../families/document/stock-booking';
import { type StockDocumentHead, costedColumns, stockDocument } from '../../families/document/stock-document';
import { closedMonthOf, stockMonths } from '../../families/document/stock-months';
import { userBiz, userStorage } from '../../families/document/user-defaults';
import { headPlaces } from '../../families/places';
import { ApiPaths } from '../../services/api-paths';
import { EnvSettings } from '../../services/env-settings';
import { getParamsType } from '../../services/help-dialog-types';

const codes = headCodes(
  {
    ...{ bizInfo: 'BIZ_CD', storageInfo: 'STORAGE_CD', lctInfo: 'LCT_CD', pjtInfo: 'PJT_CD' },
    ...{ toBizInfo: 'TO_BIZ_CD', toStorageInfo: 'TO_STORAGE_CD', toLctInfo: 'TO_LCT_CD', toPjtInfo: 'TO_PJT_CD' },
    picInfo: 'PIC_CD',
  },
  { imDate: 'IM_DT', etc1: 'ETC1' },
);

/** The head as the pages hold it: from where the goods go, and to where. */
export type MovementFields = typeof codes.empty & StockDocumentHead & { imNo: string };

/** One movement as the lists get it. */
export type MovementRow = ReturnType<typeof codes.row> & Record<'IM_NO' | 'DEPT_EMP_CD', string>;

export interface MovementLine extends CostedLine, Partial<ReturnType<typeof codes.codes>> {
  IM_NO?: string;
}

/** Either unit's month may be closed. */
const closedMonths = (act: string) => ({
  ERR_01: `출고사업장이 재고마감되어 ${act} 할 수 없습니다.`,
  ERR_02: `입고사업장이 재고마감되어 ${act} 할 수 없습니다.`,
});

const movementOf = (act: '삭제' | '수정'): DocumentKind<MovementFields, MovementLine> => ({
  ...stockDocument({
    ...{ word: '이동', date: 'imDate', codes },
    save: { closed: closedMonths('수정'), notNumbered: 'ERR_03', gone: 'ERR_04', lineGone: 'ERR_05' },
    deleteCheck: { closed: closedMonths(act), gone: 'ERR_03' },
  }),
  number: { head: 'imNo', field: 'IM_NO' },
  paths: {
    save: ApiPaths.PM_INV.PM_MOVE_SAVE,
    select: ApiPaths.PM_INV.PM_MOVE_SELECT,
    deleteCheck: ApiPaths.PM_INV.PM_MOVE_DEL_CHECK,
    delete: ApiPaths.PM_INV.PM_MOVE_DELETE,
  },
  emptyHead: { ...codes.empty, imNo: '', isCloseYn: false },
  newLine: () => emptyCostedLine,
  headComplete: (head) => !!(head.toBizInfo.cd && head.imDate && head.storageInfo.cd && head.toStorageInfo.cd),
  lineComplete: (line) => !!line.ITM_NM,
});
export const movement = movementOf('삭제');

const movesBetweenUnits = (): boolean => EnvSettings.INV_MOVE_YN === '1';

const monthsOf = (units: (head: MovementFields) => Picked[]) =>
  stockMonths<MovementFields>('imDate', { units, closed: () => '물류재고마감' });
const months = monthsOf(({ bizInfo, toBizInfo }) => (movesBetweenUnits() ? [bizInfo, toBizInfo] : [bizInfo]));

const booking: Booking<MovementFields, MovementLine> = (_line, head) => ({
  BIZ_CD: head.bizInfo.cd,
  STORAGE_CD: head.storageInfo.cd,
  STORAGE_NM: head.storageInfo.nm,
  LCT_CD: head.lctInfo.cd,
  TO_BIZ_CD: head.toBizInfo.cd,
  TO_STORAGE_CD: head.toStorageInfo.cd,
  TO_STORAGE_NM: head.toStorageInfo.nm,
  IS_MOVE: 'Y',
});

type Field = HeadField<MovementFields>;
type Accepts = NonNullable<Field['accepts']>;

/** Goods that go nowhere. */
const wrongPlace = ({ bizInfo, storageInfo, lctInfo, pjtInfo, ...to }: MovementFields): string | undefined =>
  bizInfo.cd === to.toBizInfo.cd &&
  storageInfo.cd === to.toStorageInfo.cd &&
  lctInfo.cd === to.toLctInfo.cd &&
  pjtInfo.cd === to.toPjtInfo.cd
    ? '출고대비 입고사업장,창고,장소,프로젝트가 동일할때 등록할수 없습니다.'
    : undefined;

/** As long as nothing is entered, the places may be chosen in any order. */
const staysRight: Accepts = async (page, changed) => {
  const isBegun = changed.imNo !== '' || page.lines().some(({ ITM_CD }) => ITM_CD);
  const wrong = isBegun && wrongPlace(changed);
  if (!wrong) return {};
  void page.messageBox.show(wrong);
  return undefined;
};

const outBears = warehouseBears<MovementFields>(
  ({ bizInfo, storageInfo }) => ({ BIZ_CD: bizInfo.cd, STORAGE_CD: storageInfo.cd, STORAGE_NM: storageInfo.nm, IN_OUT: 'OUT' }),
  'CPT_QTY',
);
const inBears = warehouseBears<MovementFields>(
  ({ toBizInfo, toStorageInfo }) => ({ BIZ_CD: toBizInfo.cd, STORAGE_CD: toStorageInfo.cd, STORAGE_NM: toStorageInfo.nm, IN_OUT: 'IN' }),
  'CPT_QTY',
);
const rightAnd =
  (bears: Accepts): Accepts =>
  async (page, changed) =>
    (await staysRight(page, changed)) && bears(page, changed);

const out = headPlaces({
  bizInfo: { kind: 'biz', label: '출고사업장', id: 'bizCtrl' },
  storageInfo: { kind: 'storage', label: '출고창고', in: 'bizInfo', id: 'storageCtrl' },
  lctInfo: { kind: 'location', label: '출고장소', in: 'storageInfo' },
});
const to = headPlaces({
  toBizInfo: { kind: 'biz', label: '입고사업장', id: 'toBizCtrl' },
  toStorageInfo: { kind: 'storage', label: '입고창고', in: 'toBizInfo', id: 'toStorageCtrl' },
  toLctInfo: { kind: 'location', label: '입고장소', in: 'toStorageInfo' },
});
const project = (name: 'pjtInfo' | 'toPjtInfo', label: string): Field => ({
  ...{ name, label, control: 'lookup', clearable: true },
  locked: (head) => head.isCloseYn || EnvSettings.PJT_YN !== '1',
  lookup: ({ controlhelper }) => controlhelper.SetPjtDialog(),
  accepts: staysRight,
});

/** Where goods may only move within a unit, the receiving one follows the other. */
const unitFollows = (head: MovementFields): Partial<MovementFields> => ({
  ...out.bizInfo.follow!(head),
  ...(!movesBetweenUnits() && head.bizInfo.cd !== head.toBizInfo.cd && { toBizInfo: head.bizInfo, ...to.toBizInfo.follow!(head) }),
});

const { locked } = movement;
const location = { clearable: true, accepts: staysRight, locked: (head: MovementFields) => locked(head) || EnvSettings.LCT_YN !== '1' };

const head: SheetDeclaration<MovementFields, MovementLine>['head'] = [
  [
    {
      ...out.bizInfo,
      required: true,
      locked: (head) => locked(head) || head.imNo !== '',
      follow: unitFollows,
      ...monthsOf(({ bizInfo }) => [bizInfo]).date,
    },
    {
      ...{ ...to.toBizInfo, required: true, locked: (head) => locked(head) || !movesBetweenUnits() },
      ...monthsOf(({ toBizInfo }) => [toBizInfo]).date,
    },
  ],
  [
    { name: 'imDate', label: '이동일자', control: 'date', id: 'imDateCtrl', required: true, locked, ...months.date },
    { name: 'imNo', label: '이동번호', control: 'shown' },
  ],
  [
    { ...out.storageInfo, required: true, locked, accepts: rightAnd(outBears) },
    { ...to.toStorageInfo, required: true, locked, accepts: rightAnd(inBears) },
  ],
  [
    { ...out.lctInfo, ...location },
    { ...to.toLctInfo, ...location },
  ],
  [project('pjtInfo', '출고프로젝트'), project('toPjtInfo', '입고프로젝트')],
  [
    { ...picField, locked },
    { name: 'etc1', label: '비고1', control: 'text', locked },
  ],
];

const columns = (isNew: boolean) =>
  costedColumns<MovementFields, MovementLine>({
    ...{ isNew, booking, months, date: 'imDate', sum: '이동수량' },
    goals: { AMT: { next: () => (EnvSettings.LOT_YN === '1' ? 'LOT_NO' : 'ETC2'), inView: 'ETC2' } },
  });

type Sheet<Row> = SheetDeclaration<MovementFields, MovementLine, Row>;

const sheet = {
  kind: movement,
  head,
  headMissing: '이동정보를 등록하시기 바랍니다.',
  quantity: 'CPT_QTY',
  deletion: (page) => [confirm, check, keepShortBookings(page, booking, 'CPT_QTY'), exclude('untick')],
  barcode: { params: getParamsType, stock: (head) => booking(emptyCostedLine, head), line: scannedGoods },
} satisfies Partial<Sheet<never>>;

export const newMovement: Sheet<void> = {
  ...sheet,
  columns: columns(true),
  headWrong: wrongPlace,
  open: (_row, common) => ({
    ...movement.emptyHead,
    bizInfo: userBiz(),
    toBizInfo: userBiz(),
    imDate: common.getToday(),
    storageInfo: userStorage('OUT'),
  }),
};

export const savedMovement: Sheet<MovementRow> = {
  ...sheet,
  kind: movementOf('수정'),
  columns: columns(false),
  open: (row, common) => ({
    ...movement.emptyHead,
    ...codes.read(row),
    bizInfo: pickedBiz(row),
    imNo: row.IM_NO,
    isCloseYn: [row.BIZ_CD, row.TO_BIZ_CD].some((unit) => closedMonthOf(unit, row.IM_DT, common)),
  }),
};

/** What the list takes back. The unit is settled. */
export const movementRow = (head: MovementFields): Partial<MovementRow> => {
  const { BIZ_CD, BIZ_NM, ...row } = codes.row(head);
  return row;
};
