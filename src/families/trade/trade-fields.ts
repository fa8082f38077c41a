import { getVatType } from '../../services/common-service';
import type { HeadField } from '../document/document-declaration';
import { headCodes } from '../document/head-codes';
import type { Picked } from '../document/head-fields';

/** With whom a document is made: a customer or a supplier. Returns stay on their side, though the goods go the other way. */
export type TradeSide = 'sales' | 'purchase';

/** What the heads of documents with a business partner have in common: orders, shipments, receipts and their returns. */
export const tradeCodes = headCodes({
  bizInfo: 'BIZ_CD',
  custInfo: 'CUST_CD',
  picInfo: 'PIC_CD',
  ucInfo: 'UC_TYPE',
  /** "1" 과세, "2" 영세, "3" 면세 */
  vatType: 'VAT_TYPE',
});

/** The head as the pages hold it. In records its remark has another name from kind to kind. */
export type TradeHead = typeof tradeCodes.empty & { etc1: string };
/** The head as the lists get it. */
export type TradeHeadRow = ReturnType<typeof tradeCodes.row>;
/** The head as every line carries it. */
export type TradeHeadCopy = ReturnType<typeof tradeCodes.codes>;

/** One of the fields that every head with a partner has. A page adds when they are locked. */
export const bizField: HeadField<{ bizInfo: Picked }> = {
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
