import type { Road } from '../../engine/reply-table';
import { stateCriterion } from '../../families/document-list/criteria';
import type { HeadDeclaration } from '../../families/document/document-declaration';
import { headCodes } from '../../families/document/head-codes';
import { userFactory, userProcess, userStorage } from '../../families/document/user-defaults';
import { headPlaces } from '../../families/places';
import { type CountedLine, emptyCountedLine } from '../../families/stock/count-columns';
import { goodsIn, warehouseBears } from '../../families/stock/stock-booking';
import { type StockDocumentHead, stockDocument } from '../../families/stock/stock-document';
import { stockDocumentList } from '../../families/stock/stock-document-list';
import { stockPlaces } from '../../families/stock/stock-head';
import { ofBothBooks, stockMonths } from '../../families/stock/stock-months';
import { ApiPaths, documentPaths } from '../../services/api-paths';
import type { CommonService } from '../../services/common-service';
import type { StockDirection } from '../../services/stock-check-service';

/** Materials go from a warehouse to production, or come back from there. */
export const releaseKinds = { 1: '정상', 2: '반품' } as const;
export type ReleaseKind = '1' | '2';
export const directionOf = ({ MF_SEC }: { MF_SEC: ReleaseKind }): StockDirection => (MF_SEC === '2' ? 'IN' : 'OUT');

const records = headCodes({
  bizInfo: 'BIZ_CD',
  storageInfo: 'STORAGE_CD',
  lctInfo: 'LCT_CD',
  picInfo: 'PIC_CD',
  mfDate: 'MF_DT',
  mfSec: 'MF_SEC',
  etc1: 'ETC1',
});
/** Where in production the materials go. Each line has its own; new ones take that of the head. */
export const production = headCodes({ factoryInfo: 'FACTORY_CD', prcInfo: 'PRC_CD', wksInfo: 'WKS_CD' });

/** What a line was made from: "1" a request, "4" an input plan, "2" nothing: it was entered by hand. "3" comes from elsewhere. */
type Origin = '1' | '2' | '3' | '4';

/** The head as the pages of a release hold it. */
export type ReleaseFields = typeof records.empty &
  typeof production.empty &
  StockDocumentHead & { mfNo: string; mfSec: ReleaseKind; mfSecNm: string; mfType: Origin };

/** One release as the lists get it. */
type ReleaseRow = ReturnType<typeof records.row> &
  Partial<ReturnType<typeof production.row>> & { MF_NO: string; MF_SEC: ReleaseKind; MF_SEC_NM: string; MF_TYPE: Origin };

export interface ReleaseLine extends CountedLine, Partial<ReturnType<typeof records.codes>>, Partial<ReturnType<typeof production.row>> {
  MF_NO?: string;
  /** The server finds it out for the lines of a new release. */
  MF_TYPE?: Origin;
  PJT_CD?: string | null;
  PJT_NM: string | null;
}

export const isByHand = ({ MF_TYPE = '2' }: ReleaseLine): boolean => MF_TYPE === '2';

const closedMonths = (act: string) => ({
  monthClosed: `물류재고마감 되어 ${act} 할 수 없습니다.`,
  productionClosed: `생산재고마감 되어 ${act} 할 수 없습니다.`,
});
const closedOn: Record<Road, ReturnType<typeof closedMonths>> = {
  line: closedMonths('수정'),
  head: { ...closedMonths('수정'), monthClosed: '재고마감 되어 수정 할 수 없습니다.' },
  barcode: closedMonths('수정'),
  deleteCheck: closedMonths('삭제'),
};

export const months = stockMonths<ReleaseFields>('mfDate', ofBothBooks);

/** A new document tells only with its number which kind it is. */
export const releaseOf = (mfSec: ReleaseKind) =>
  stockDocument<ReleaseFields, ReleaseLine, ReleaseRow>({
    word: '출고',
    number: { head: 'mfNo', field: 'MF_NO' },
    date: 'mfDate',
    records,
    numbered: { mfSecNm: releaseKinds[mfSec] },
    paths: documentPaths(ApiPaths.PM_INV, 'PD_REL'),
    codes: {
      save: { monthClosed: 'ERR_01', productionClosed: 'ERR_02', noNumber: 'ERR_03', gone: 'ERR_04', lineGone: 'ERR_05' },
      sourceSave: { monthClosed: 'ERR_01', productionClosed: 'ERR_02', noNumber: 'ERR_03' },
      delete: { monthClosed: 'ERR_01', productionClosed: 'ERR_02', gone: 'ERR_03' },
    },
    closed: (road) => closedOn[road],
    emptyHead: { ...records.empty, ...production.empty, mfNo: '', mfSec, mfSecNm: '', mfType: '2', isCloseYn: false },
    newLine: () => ({ ...emptyCountedLine, PJT_NM: null }),
    takesLines: (head) => head.mfType === '2',
    // Where other lines go was said in their request or plan, as far as it was: nobody can choose it here.
    lineComplete: (line) => !!line.ITM_NM && (!isByHand(line) || !!(line.FACTORY_CD && line.PRC_CD)),
    usual: () => ({ storageInfo: userStorage('OUT'), factoryInfo: userFactory(), prcInfo: userProcess() }),
    booked: (head) => goodsIn(head, directionOf({ MF_SEC: head.mfSec })),
    months,
  });

/** An existing one tells its kind itself. */
export const release = releaseOf('1');
const { kind, fields, isNumbered, declared } = release;

export const releaseFromRow = (row: ReleaseRow, common: CommonService): ReleaseFields => ({
  ...release.edit.open(row, common),
  ...production.read(row),
  mfSecNm: row.MF_SEC_NM,
  mfType: row.MF_TYPE,
});

const places = headPlaces({
  bizInfo: { kind: 'biz', label: '사업장' },
  factoryInfo: { kind: 'factory', label: '입고공장', in: 'bizInfo' },
  prcInfo: { kind: 'process', label: '입고공정', in: 'factoryInfo' },
  wksInfo: { kind: 'station', label: '입고작업장', in: 'prcInfo' },
});
const forLines = { effect: 'none', locked: (head: ReleaseFields) => kind.locked(head) || !kind.takesLines!(head) } as const;

/** With a number, only the remark can still change. */
export const releaseHead: Omit<HeadDeclaration<ReleaseFields>, 'headMissing'> = {
  head: [
    [
      {
        ...stockPlaces.bizInfo,
        ...months.unit,
        locked: isNumbered,
        follow: (head) => ({ ...stockPlaces.bizInfo.follow!(head), ...production.empty }),
      },
      fields.number,
    ],
    [
      { ...fields.date, locked: isNumbered },
      { name: 'mfSecNm', label: '출고분류', control: 'shown' },
    ],
    [
      { ...stockPlaces.storageInfo, locked: isNumbered, accepts: warehouseBears(declared.booked, 'CPT_QTY') },
      { ...stockPlaces.lctInfo, locked: isNumbered },
    ],
    [{ ...fields.pic, locked: isNumbered }, fields.remark],
  ],
  lineDefaults: {
    fields: [
      [{ ...places.factoryInfo, ...forLines }],
      [
        { ...places.prcInfo, ...forLines },
        { ...places.wksInfo, ...forLines },
      ],
    ],
    missing: '품목정보를 등록하시기 바랍니다.',
  },
};

export const releaseList = stockDocumentList(release, {
  caption: '생산자재출고정보',
  date: { field: 'MF_DT', from: 'frPdRelDate', to: 'toPdRelDate' },
  state: stateCriterion('mfSec', '출고분류', 'MF_SEC', releaseKinds),
  columns: [
    { field: 'STORAGE_NM', header: '창고' },
    { field: 'LCT_NM', header: '장소' },
    { field: 'PIC_NM', header: '담당자', width: 70 },
    { field: 'ETC1', header: '비고1' },
    { field: 'MF_SEC_NM', header: '출고분류', width: 75, align: 'center' },
    { field: 'BIZ_NM', header: '사업장', width: 70 },
  ],
  table: 'PD_REL',
  direction: (row: ReleaseRow) => directionOf(row),
});
