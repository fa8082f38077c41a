import { getVatType } from '../../services/common-service';
import type { HeadField } from './document-declaration';
import { type Picked, type PickedBiz, notPicked, pickedOf } from './head-fields';

/** With whom a document is made: a customer or a supplier. Returns stay on their side, though the goods go the other way. */
export type TradeSide = 'sales' | 'purchase';

/** What the heads of documents with a business partner have in common: orders, shipments, receipts and their returns. */
export interface TradeHead {
  bizInfo: PickedBiz;
  custInfo: Picked;
  picInfo: Picked;
  ucInfo: Picked;
  /** "1" 과세, "2" 영세, "3" 면세 */
  vatType: string;
  etc1: string;
}

/** The same as the lists get it; the remark has another name from kind to kind. */
export type TradeHeadRow = TradeHeadCopy & TradeHeadNames;
type TradeHeadNames = Record<'BIZ_NM' | 'CUST_NM' | 'PIC_NM' | 'UC_TYPE_NM', string>;

/** The same as every line carries it. */
export type TradeHeadCopy = Record<'BIZ_CD' | 'CUST_CD' | 'PIC_CD' | 'DEPT_EMP_CD' | 'UC_TYPE' | 'VAT_TYPE', string>;

export const emptyTradeHead: TradeHead = {
  bizInfo: notPicked,
  custInfo: notPicked,
  picInfo: notPicked,
  ucInfo: notPicked,
  vatType: '1',
  etc1: '',
};

export const tradeHeadCopy = ({ bizInfo, custInfo, picInfo, ucInfo, vatType }: TradeHead): TradeHeadCopy => ({
  BIZ_CD: bizInfo.cd,
  CUST_CD: custInfo.cd,
  PIC_CD: picInfo.cd,
  DEPT_EMP_CD: bizInfo.DEPT_EMP_CD ?? '',
  UC_TYPE: ucInfo.cd,
  VAT_TYPE: vatType,
});

/** From a list's row, or from one of the document's lines. `known`: the head so far. */
export const tradeHeadOf = (row: Partial<TradeHeadCopy & TradeHeadNames>, known: TradeHead = emptyTradeHead): Omit<TradeHead, 'etc1'> => ({
  bizInfo: { DEPT_EMP_CD: row.DEPT_EMP_CD, ...pickedOf(row.BIZ_CD, row.BIZ_NM, known.bizInfo) },
  custInfo: pickedOf(row.CUST_CD, row.CUST_NM, known.custInfo),
  picInfo: pickedOf(row.PIC_CD, row.PIC_NM, known.picInfo),
  ucInfo: pickedOf(row.UC_TYPE, row.UC_TYPE_NM, known.ucInfo),
  vatType: row.VAT_TYPE ?? known.vatType,
});

/** Their fields. A page adds when they are locked. */
export const bizField: HeadField<{ bizInfo: PickedBiz }> = {
  name: 'bizInfo',
  label: '사업장',
  control: 'lookup',
  required: true,
  lookup: ({ controlhelper }) => controlhelper.SetBizDialog(),
};

export const custField: HeadField<{ custInfo: Picked }> = {
  name: 'custInfo',
  label: '거래처',
  control: 'lookup',
  required: true,
  lookup: ({ controlhelper }) => controlhelper.SetCustDialog(),
};

export const ucTypeField = (side: TradeSide): HeadField<{ ucInfo: Picked }> => ({
  name: 'ucInfo',
  label: '단가유형',
  control: 'lookup',
  id: 'ucTypeCtrl',
  required: true,
  lookup: ({ controlhelper }) => (side === 'sales' ? controlhelper.SetSalesUcTypeDialog() : controlhelper.SetPurUcTypeDialog()),
});

/** Another tax type gives every line other amounts. */
export const vatTypeField: HeadField<{ vatType: string }> = {
  name: 'vatType',
  label: '과세구분',
  control: 'choice',
  required: true,
  choices: getVatType().map(({ cd, nm }) => ({ value: cd, label: nm })),
  effect: 'priceLines',
};
