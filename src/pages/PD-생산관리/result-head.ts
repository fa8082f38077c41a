import type { HeadField, HeadTools } from '../../families/document/document-declaration';
import { headCodes } from '../../families/document/head-codes';
import { type Picked, notPicked } from '../../families/document/head-fields';
import type { FormRow } from '../../families/field-form/form-field';
import { headPlaces } from '../../families/places';
import { ofBothBooks, stockMonths } from '../../families/stock/stock-months';
import type { StockRow } from '../../services/stock-check-service';

/** 실적처리: results go on to another process, into a warehouse, or stay where they were made. */
export const handlingKinds: Readonly<Record<string, string>> = { 1: '이동', 2: '입고', 3: '재고' };

export const destination = headCodes({
  toStorageInfo: 'TO_STORAGE_CD',
  toLctInfo: 'TO_LCT_CD',
  toFactoryInfo: 'TO_FACTORY_CD',
  toPrcInfo: 'TO_PRC_CD',
  toWksInfo: 'TO_WKS_CD',
});
const nowhere = destination.empty;

/** What is reported of results: when, by whom, and where they go. `psSec`: one of the handling kinds. */
export const report = headCodes({ ...destination.columns, psDate: 'PS_DT', psSec: 'PS_SEC', picInfo: 'PIC_CD', etc1: 'ETC1' });

/** The head of a page that reports results. */
export type ResultHead = typeof report.empty & {
  bizInfo: Picked;
  /** Empty, or absent, until there is a document. */
  psNo?: string;
  /** Where they were made, unless a work order says it. */
  factoryInfo?: Picked;
  prcInfo?: Picked;
  wksInfo?: Picked;
};

export const resultMonths = stockMonths<ResultHead>('psDate', ofBothBooks);

/** Whether everything is chosen that the handling kind needs. */
export const hasDestination = ({ psSec, toStorageInfo, toFactoryInfo, toPrcInfo }: ResultHead): boolean =>
  psSec === '1' ? !!(toFactoryInfo.cd && toPrcInfo.cd) : psSec !== '2' || !!toStorageInfo.cd;

/** Whether the warehouse can bear what goes into it. Who says no has told why. */
export async function storageBears<Line extends StockRow>(
  { endQtyHelper, head }: HeadTools<ResultHead>,
  lines: readonly Line[],
  QTY_COL: keyof Line & string,
): Promise<boolean> {
  const { psSec, bizInfo, toStorageInfo } = head();
  if (psSec !== '2') return true;
  const place = { BIZ_CD: bizInfo.cd, STORAGE_CD: toStorageInfo.cd, STORAGE_NM: toStorageInfo.nm };
  return (await endQtyHelper.checkSingleStorageMultiDetailEndQty(lines, { ...place, QTY_COL, IN_OUT: 'IN' })).result === 'enough';
}

const places = headPlaces({
  bizInfo: { kind: 'biz', label: '사업장' },
  toStorageInfo: { kind: 'storage', label: '입고창고', word: '창고', in: 'bizInfo' },
  toLctInfo: { kind: 'location', label: '입고장소', in: 'toStorageInfo' },
  toFactoryInfo: { kind: 'factory', label: '이동공장', in: 'bizInfo' },
  toPrcInfo: { kind: 'process', label: '이동공정', in: 'toFactoryInfo' },
  toWksInfo: { kind: 'station', label: '이동작업장', in: 'toPrcInfo' },
});

/** Another handling kind leads elsewhere. `storageOf`: the warehouse that it starts with. */
export const handlingField = (storageOf: (head: ResultHead) => Picked = () => notPicked): HeadField<ResultHead> => ({
  name: 'psSec',
  label: '실적처리',
  control: 'choice',
  required: true,
  choices: Object.entries(handlingKinds).map(([value, label]) => ({ value, label })),
  follow: (head) => ({ ...nowhere, ...(head.psSec === '2' && { toStorageInfo: storageOf(head) }) }),
});

/** Only the fields of the chosen handling kind are open. */
export function destinationRows<Head extends ResultHead>(isLocked: (head: Head) => boolean): FormRow<HeadField<Head>>[] {
  const openFor = (kind: string, place: (typeof places)[keyof typeof places]) => ({
    ...place,
    required: (head: Head) => !!place.required && head.psSec === kind,
    locked: (head: Head) => isLocked(head) || head.psSec !== kind,
  });
  const rows = [
    [openFor('2', places.toStorageInfo), openFor('2', places.toLctInfo)],
    [openFor('1', places.toFactoryInfo)],
    [openFor('1', places.toPrcInfo), openFor('1', places.toWksInfo)],
  ];
  // The compiler can't see that what follows is a part of every such head.
  return rows as unknown as FormRow<HeadField<Head>>[];
}
