import { type Picked, type PickedBiz, notPicked } from './head-fields';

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
export interface TradeHeadRow extends TradeHeadCopy {
  BIZ_NM: string;
  CUST_NM: string;
  PIC_NM: string;
  UC_TYPE_NM: string;
}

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

export const tradeHeadOf = (row: TradeHeadRow): Omit<TradeHead, 'etc1'> => ({
  bizInfo: { cd: row.BIZ_CD, nm: row.BIZ_NM, DEPT_EMP_CD: row.DEPT_EMP_CD },
  custInfo: { cd: row.CUST_CD, nm: row.CUST_NM },
  picInfo: { cd: row.PIC_CD, nm: row.PIC_NM },
  ucInfo: { cd: row.UC_TYPE, nm: row.UC_TYPE_NM },
  vatType: row.VAT_TYPE,
});
