import type { DocumentKind } from '../../engine/document-kind';
import { type CountedLine, emptyCountedLine } from '../../families/document/count-columns';
import type { HeadDeclaration } from '../../families/document/document-declaration';
import { headCodes } from '../../families/document/head-codes';
import { picField, pickedBiz } from '../../families/document/head-fields';
import { warehouseBears } from '../../families/document/stock-booking';
import { type StockDocumentHead, stockDocument } from '../../families/document/stock-document';
import { closedMonthOf, ofBothBooks, stockMonths } from '../../families/document/stock-months';
import { userBiz, userFactory, userProcess, userStorage } from '../../families/document/user-defaults';
import { headPlaces } from '../../families/places';
import { ApiPaths } from '../../services/api-paths';
import type { CommonService } from '../../services/common-service';
import { EnvSettings } from '../../services/env-settings';
import type { StockDirection } from '../../services/stock-check-service';

/** Materials go from a warehouse to production, or come back from there. */
export const releaseKinds = { 1: '정상', 2: '반품' } as const;
export type ReleaseKind = '1' | '2';
export const directionOf = ({ MF_SEC }: { MF_SEC: ReleaseKind }): StockDirection => (MF_SEC === '2' ? 'IN' : 'OUT');

const codes = headCodes(
  { bizInfo: 'BIZ_CD', storageInfo: 'STORAGE_CD', lctInfo: 'LCT_CD', picInfo: 'PIC_CD' },
  { mfDate: 'MF_DT', mfSec: 'MF_SEC', etc1: 'ETC1' },
);
/** Where in production the materials go. Each line has its own; new ones take that of the head. */
export const production = headCodes({ factoryInfo: 'FACTORY_CD', prcInfo: 'PRC_CD', wksInfo: 'WKS_CD' });

/** What a line was made from: "1" a request, "4" an input plan, "2" nothing: it was entered by hand. "3" comes from elsewhere. */
type Origin = '1' | '2' | '3' | '4';

/** The head as the pages of a release hold it. */
export type ReleaseFields = typeof codes.empty &
  typeof production.empty &
  StockDocumentHead & { mfNo: string; mfSec: ReleaseKind; mfSecNm: string; mfType: Origin };

type HeadCopy = ReturnType<typeof codes.codes> & { MF_SEC: ReleaseKind };

/** One release as the lists get it. */
export type ReleaseRow = ReturnType<typeof codes.row> &
  Partial<ReturnType<typeof production.row>> &
  HeadCopy & { MF_NO: string; MF_SEC_NM: string; MF_TYPE: Origin; DEPT_EMP_CD: string };

export interface ReleaseLine extends CountedLine, Partial<HeadCopy>, Partial<ReturnType<typeof production.row>> {
  MF_NO?: string;
  MF_TYPE: Origin;
  PJT_CD?: string | null;
  PJT_NM: string | null;
}

const closedMonths = (act: string) => ({
  ERR_01: `물류재고마감 되어 ${act} 할 수 없습니다.`,
  ERR_02: `생산재고마감 되어 ${act} 할 수 없습니다.`,
});

/** A new document tells only with its number which kind it is. */
export const releaseOf = (mfSec: ReleaseKind): DocumentKind<ReleaseFields, ReleaseLine> => ({
  ...stockDocument({
    ...{ word: '출고', date: 'mfDate', codes },
    save: {
      closed: closedMonths('수정'),
      head: { ERR_01: '재고마감 되어 수정 할 수 없습니다.' },
      ...{ notNumbered: 'ERR_03', gone: 'ERR_04', lineGone: 'ERR_05' },
    },
    deleteCheck: { closed: closedMonths('삭제'), gone: 'ERR_03' },
  }),
  number: { head: 'mfNo', field: 'MF_NO' },
  numbered: { mfSecNm: releaseKinds[mfSec] },
  paths: {
    save: ApiPaths.PM_INV.PD_REL_SAVE,
    select: ApiPaths.PM_INV.PD_REL_SELECT,
    deleteCheck: ApiPaths.PM_INV.PD_REL_DEL_CHECK,
    delete: ApiPaths.PM_INV.PD_REL_DELETE,
  },
  emptyHead: { ...codes.empty, ...production.empty, ...{ mfNo: '', mfSec, mfSecNm: '', mfType: '2', isCloseYn: false } },
  newLine: () => ({ ...emptyCountedLine, PJT_NM: null, MF_TYPE: '2' }),
  takesLines: (head) => head.mfType === '2',
  headComplete: (head) => !!(head.mfDate && head.storageInfo.cd),
  lineComplete: (line) => !!(line.ITM_NM && line.FACTORY_NM && line.PRC_NM),
});

/** An existing one tells its kind itself. */
export const release = releaseOf('1');

export const releaseFromRow = (row: ReleaseRow, common: CommonService): ReleaseFields => ({
  ...{ ...release.emptyHead, ...codes.read(row), ...production.read(row), bizInfo: pickedBiz(row) },
  ...{ mfNo: row.MF_NO, mfSec: row.MF_SEC, mfSecNm: row.MF_SEC_NM, mfType: row.MF_TYPE },
  isCloseYn: closedMonthOf(row.BIZ_CD, row.MF_DT, common, ofBothBooks.closedBy) !== '',
});

export const newRelease = (mfSec: ReleaseKind, common: CommonService): ReleaseFields => ({
  ...releaseOf(mfSec).emptyHead,
  ...{ bizInfo: userBiz(), storageInfo: userStorage('OUT'), factoryInfo: userFactory(), prcInfo: userProcess() },
  mfDate: common.getToday(),
});

export const months = stockMonths<ReleaseFields>('mfDate', ofBothBooks);

/** All lines lie in the warehouse of the head. */
export const placeOf = ({ bizInfo, storageInfo, lctInfo, mfSec }: ReleaseFields) => ({
  ...{ BIZ_CD: bizInfo.cd, STORAGE_CD: storageInfo.cd, STORAGE_NM: storageInfo.nm, LCT_CD: lctInfo.cd },
  IN_OUT: directionOf({ MF_SEC: mfSec }),
});

const isNumbered = (head: ReleaseFields): boolean => head.mfNo !== '';
const takesNoLines = (head: ReleaseFields): boolean => release.locked(head) || !release.takesLines!(head);

/** With a number, all is settled but the remark. `id`: by which warnings find the fields. */
export function releaseHead(
  id = (field: string): string => (field === 'Date' ? 'dtCtrl' : `${field.toLowerCase()}Ctrl`),
): HeadDeclaration<ReleaseFields> {
  const places = headPlaces({
    bizInfo: { kind: 'biz', label: '사업장', id: id('Biz') },
    storageInfo: { kind: 'storage', label: '창고', in: 'bizInfo', id: id('Storage') },
    lctInfo: { kind: 'location', label: '장소', in: 'storageInfo' },
    factoryInfo: { kind: 'factory', label: '입고공장', in: 'bizInfo', id: id('Factory') },
    prcInfo: { kind: 'process', label: '입고공정', in: 'factoryInfo', id: id('Prc') },
    wksInfo: { kind: 'station', label: '입고작업장', in: 'prcInfo' },
  });
  return {
    head: [
      [
        { ...places.bizInfo, required: true, locked: isNumbered, ...months.unit },
        { name: 'mfNo', label: '출고번호', control: 'shown' },
      ],
      [
        { name: 'mfDate', label: '출고일자', control: 'date', id: id('Date'), required: true, locked: isNumbered, ...months.date },
        { name: 'mfSecNm', label: '출고분류', control: 'shown' },
      ],
      [
        { ...places.storageInfo, required: true, locked: isNumbered, accepts: warehouseBears(placeOf, 'CPT_QTY') },
        { ...places.lctInfo, clearable: true, locked: (head) => isNumbered(head) || EnvSettings.LCT_YN !== '1' },
      ],
      [
        { ...picField, locked: isNumbered },
        { name: 'etc1', label: '비고1', control: 'text', locked: release.locked },
      ],
    ],
    headMissing: '출고정보를 등록하시기 바랍니다.',
    lineDefaults: {
      fields: [
        [{ ...places.factoryInfo, required: true, effect: 'none', locked: takesNoLines }],
        [
          { ...places.prcInfo, required: true, effect: 'none', locked: takesNoLines },
          { ...places.wksInfo, clearable: true, effect: 'none', locked: (head) => takesNoLines(head) || EnvSettings.WKS_YN !== '1' },
        ],
      ],
      missing: '품목정보를 등록하시기 바랍니다.',
    },
  };
}
