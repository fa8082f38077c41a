/*
 * Declares how goods are moved from one storage place to another: the page for a new movement, the
 * page for a saved one and the list to search them. All three rest on movementOf, which ties the
 * head's fields to the server's field names, error codes and closing messages. The head runs its
 * checks while places are being chosen, so that source and destination can't end up the same once
 * entry has begun. Both pages share this head and differ in their columns and in what a closed
 * month tells the user.
 */
import type { HeadField, SheetDeclaration } from '../../families/document/document-declaration';
import { headCodes } from '../../families/document/head-codes';
import { userBiz, userStorage } from '../../families/document/user-defaults';
import { headPlaces } from '../../families/places';
import { type CostedLine, emptyCostedLine } from '../../families/stock/count-columns';
import { goodsIn, keepShortBookings, warehouseBears } from '../../families/stock/stock-booking';
import { type StockDocumentHead, costedColumns, stockDocument } from '../../families/stock/stock-document';
import { stockDocumentList } from '../../families/stock/stock-document-list';
import { stockMonths } from '../../families/stock/stock-months';
import { ApiPaths, documentPaths } from '../../services/api-paths';
import { EnvSettings } from '../../services/env-settings';

/** From where the goods go, and to where. */
const records = headCodes({
  bizInfo: 'BIZ_CD',
  storageInfo: 'STORAGE_CD',
  lctInfo: 'LCT_CD',
  pjtInfo: 'PJT_CD',
  toBizInfo: 'TO_BIZ_CD',
  toStorageInfo: 'TO_STORAGE_CD',
  toLctInfo: 'TO_LCT_CD',
  toPjtInfo: 'TO_PJT_CD',
  picInfo: 'PIC_CD',
  imDate: 'IM_DT',
  etc1: 'ETC1',
});

/**
 * An empty imNo means that the movement has no number yet; emptyHead starts that way and
 * staysRight relies on it.
 */
type Fields = typeof records.empty & StockDocumentHead & { imNo: string };

/** One movement as the lists get it. */
type MovementRow = ReturnType<typeof records.row> & { IM_NO: string };

interface Line extends CostedLine {
  IM_NO?: string;
}

/** Either unit's month may be closed. */
const closedMonths = (act: string) => ({
  monthClosed: `출고사업장이 재고마감되어 ${act} 할 수 없습니다.`,
  targetClosed: `입고사업장이 재고마감되어 ${act} 할 수 없습니다.`,
});

const comesFrom = (head: Fields) => goodsIn(head, 'OUT');
/**
 * goodsIn reads bizInfo and storageInfo, so the receiving pair is handed over under those names.
 * The result therefore has the plain BIZ_CD and STORAGE_CD too, which booked must rename.
 */
const goesTo = ({ toBizInfo: bizInfo, toStorageInfo: storageInfo }: Fields) => goodsIn({ bizInfo, storageInfo }, 'IN');

/** `act`: what a closed month doesn't allow when lines are to be deleted. */
const movementOf = (act: '삭제' | '수정') =>
  stockDocument<Fields, Line, MovementRow>({
    word: '이동',
    number: { head: 'imNo', field: 'IM_NO' },
    date: 'imDate',
    records,
    paths: documentPaths(ApiPaths.PM_INV, 'PM_MOVE'),
    codes: {
      save: { monthClosed: 'ERR_01', targetClosed: 'ERR_02', noNumber: 'ERR_03', gone: 'ERR_04', lineGone: 'ERR_05' },
      delete: { monthClosed: 'ERR_01', targetClosed: 'ERR_02', gone: 'ERR_03' },
    },
    // Only the check before a deletion uses `act`; on every other road the message speaks of
    // changing.
    closed: (road) => closedMonths(road === 'deleteCheck' ? act : '수정'),
    emptyHead: { ...records.empty, imNo: '', isCloseYn: false },
    // Each call hands out the same object, so a new line must be copied before it is changed, or
    // later new lines would start with its values.
    newLine: () => emptyCostedLine,
    // The chain yields a code or an empty string, hence the `!!`. Locations and projects may stay
    // blank.
    headComplete: (head) => !!(head.toBizInfo.cd && head.imDate && head.storageInfo.cd && head.toStorageInfo.cd),
    // The receiving storage gets no default, so a new head is not complete until the user picks
    // one.
    usual: () => ({ toBizInfo: userBiz(), storageInfo: userStorage('OUT') }),
    // One record describes both ends: the source under the plain names, the destination under TO_
    // names. Spreading goesTo as well would overwrite the source's unit and storage, so just three
    // of its fields are taken.
    booked: (head) => {
      const { BIZ_CD: TO_BIZ_CD, STORAGE_CD: TO_STORAGE_CD, STORAGE_NM: TO_STORAGE_NM } = goesTo(head);
      return { ...comesFrom(head), TO_BIZ_CD, TO_STORAGE_CD, TO_STORAGE_NM, IS_MOVE: 'Y' };
    },
    leaveOut: keepShortBookings,
    months: stockMonths('imDate', { units: ({ bizInfo, toBizInfo }) => [bizInfo, toBizInfo], closed: () => '물류재고마감' }),
  });
/**
 * This one serves new movements and the list; savedMovement builds its own with the other wording.
 */
export const movement = movementOf('삭제');

/**
 * Such a check answers with an object to let the change through, and with undefined to refuse it.
 */
type Accepts = NonNullable<HeadField<Fields>['accepts']>;

/** Goods that go nowhere. */
const wrongPlace = ({ bizInfo, storageInfo, lctInfo, pjtInfo, ...to }: Fields): string | undefined =>
  bizInfo.cd === to.toBizInfo.cd &&
  storageInfo.cd === to.toStorageInfo.cd &&
  lctInfo.cd === to.toLctInfo.cd &&
  pjtInfo.cd === to.toPjtInfo.cd
    ? '출고대비 입고사업장,창고,장소,프로젝트가 동일할때 등록할수 없습니다.'
    : undefined;

/** As long as nothing is entered, the places may be chosen in any order. */
const staysRight: Accepts = async (page, changed) => {
  // Entry has begun once there is a number or at least one line with an item. Before that, a head
  // whose two ends still match passes.
  const isBegun = changed.imNo !== '' || page.lines().some(({ ITM_CD }) => ITM_CD);
  // Blank on both sides counts as equal. With unit 01 and storage A at both ends and no locations
  // or projects, the head is refused; receiving location L1 alone makes it acceptable.
  const wrong = isBegun && wrongPlace(changed);
  if (!wrong) return {};
  // The message is not awaited, so the refusal is returned at once.
  void page.messageBox.show(wrong);
  return undefined;
};
/**
 * Runs staysRight first and `bears` only if that passes. This works because an accepted change
 * gives `{}`, which is truthy, while undefined ends the chain and becomes the refusal.
 */
const staysRightAnd =
  (bears: Accepts): Accepts =>
  async (page, changed) =>
    (await staysRight(page, changed)) && bears(page, changed);

/**
 * `in` names the field that a place lies within: location in storage, storage in unit, separately
 * for each end. Projects belong to no place and are declared by `project`.
 */
const places = headPlaces({
  bizInfo: { kind: 'biz', label: '출고사업장' },
  storageInfo: { kind: 'storage', label: '출고창고', in: 'bizInfo' },
  lctInfo: { kind: 'location', label: '출고장소', in: 'storageInfo' },
  toBizInfo: { kind: 'biz', label: '입고사업장' },
  toStorageInfo: { kind: 'storage', label: '입고창고', in: 'toBizInfo' },
  toLctInfo: { kind: 'location', label: '입고장소', in: 'toStorageInfo' },
});
const { fields, isNumbered, declared } = movement;
const { locked } = movement.kind;

/** Where goods only move within a unit, the receiving one follows the other. */
const unitFollows = (head: Fields): Partial<Fields> => ({
  ...places.bizInfo.follow!(head),
  ...(EnvSettings.INV_MOVE_YN !== '1' &&
    head.bizInfo.cd !== head.toBizInfo.cd && { toBizInfo: head.bizInfo, ...places.toBizInfo.follow!(head) }),
});
/**
 * Watches the month of a single unit, whereas the document as a whole watches both. The head
 * spreads the result last into that unit's field, so its properties win over those set before.
 */
const isOpenFor = (unit: 'bizInfo' | 'toBizInfo') => stockMonths<Fields>('imDate', { units: (head) => [head[unit]] }).date;
/**
 * Both projects are part of what wrongPlace compares, so each goes through staysRight like the
 * locations.
 */
const project = (name: 'pjtInfo' | 'toPjtInfo', label: string): HeadField<Fields> => ({
  name,
  label,
  control: 'lookup',
  setting: 'PJT_YN',
  clearable: true,
  locked,
  accepts: staysRight,
  lookup: ({ controlhelper }) => controlhelper.SetPjtDialog(),
});

/**
 * Each storage is checked against its own end: comesFrom for the sending one, goesTo for the
 * receiving one. The sending unit is also locked as soon as the movement has a number, and a
 * change of it runs unitFollows.
 */
const head: SheetDeclaration<Fields, Line>['head'] = [
  [
    { ...places.bizInfo, locked: (head) => locked(head) || isNumbered(head), follow: unitFollows, ...isOpenFor('bizInfo') },
    { ...places.toBizInfo, setting: 'INV_MOVE_YN', locked, ...isOpenFor('toBizInfo') },
  ],
  [fields.date, fields.number],
  [
    { ...places.storageInfo, locked, accepts: staysRightAnd(warehouseBears(comesFrom, 'CPT_QTY')) },
    { ...places.toStorageInfo, locked, accepts: staysRightAnd(warehouseBears(goesTo, 'CPT_QTY')) },
  ],
  [
    { ...places.lctInfo, locked, accepts: staysRight },
    { ...places.toLctInfo, locked, accepts: staysRight },
  ],
  [project('pjtInfo', '출고프로젝트'), project('toPjtInfo', '입고프로젝트')],
  [fields.pic, fields.remark],
];

/**
 * After the amount the cursor goes to the lot where lots are in use, otherwise to the second
 * remark. `next` is a function, so the setting is read when it is called and not when the module
 * loads.
 */
const columns = (isNew: boolean) =>
  costedColumns<Fields, Line>(declared, {
    isNew,
    goals: { AMT: { next: () => (EnvSettings.LOT_YN === '1' ? 'LOT_NO' : 'ETC2'), inView: 'ETC2' } },
  });

/**
 * The shared head and columns come after the spread and so replace what entry brings. headWrong
 * applies wrongPlace to the whole head, regardless of whether entry has begun.
 */
export const newMovement = { ...movement.entry, head, columns: columns(true), headWrong: wrongPlace };
/**
 * Built with '수정', so even the check before lines are deleted speaks of changing the movement.
 */
export const savedMovement = { ...movementOf('수정').edit, head, columns: columns(false) };

/** Movements are searched by where the goods come from. */
export const movementList = stockDocumentList<MovementRow>(movement, {
  caption: '재고이동정보',
  date: { field: 'IM_DT', from: 'frImDate', to: 'toImDate' },
  places: { biz: '출고사업장', storage: '출고창고', location: '출고장소', project: '출고프로젝트' },
  columns: [
    { field: 'BIZ_NM', header: '출고사업장' },
    { field: 'STORAGE_NM', header: '출고창고' },
    { field: 'LCT_NM', header: '출고장소' },
    { field: 'PJT_NM', header: '출고프로젝트' },
    { field: 'TO_BIZ_NM', header: '입고사업장' },
    { field: 'TO_STORAGE_NM', header: '입고창고' },
    { field: 'TO_LCT_NM', header: '입고장소' },
    { field: 'TO_PJT_NM', header: '입고프로젝트' },
    { field: 'PIC_NM', header: '담당자' },
    { field: 'ETC1', header: '비고1' },
  ],
  table: 'PM_MOVE',
  direction: 'OUT',
});
