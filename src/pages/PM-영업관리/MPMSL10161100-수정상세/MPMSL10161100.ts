import type { QuantityCheck } from '../../../engine/quantity-check';
import { documentPage } from '../../../families/document/document-page';
import { storedQuantityAllows } from '../../../families/document/quantity-checks';
import { exact } from '../../../services/amount-calc';
import { ApiPaths } from '../../../services/api-paths';
import { type SalesOrderFields, salesOrderFromRow, salesOrderHeadRows, salesOrderPage } from '../sales-order';

/** The order comes from an estimate, or later documents depend on it. */
const isAllRefYn = (head: SalesOrderFields): boolean => head.isEstYn || head.isAfterRefYn;
const isAfterRefYn = (head: SalesOrderFields): boolean => head.isAfterRefYn;

/** What later documents have taken can't be taken back from them. */
const takenBy = (field: string, message: string): QuantityCheck['rules'][number] => [
  ({ quantity }, entered) => quantity(field) > 0 && entered < quantity(field),
  message,
];

const quantityCheck: QuantityCheck = {
  path: ApiPaths.SALES.SO_QTY_CHECK,
  rules: [
    [
      ({ text, quantity }, entered) => text('EST_NO') !== '' && quantity('REF_QTY_CAL') < exact(entered - quantity('SO_QTY')),
      '수주수량이 참조한 견적수량보다 큽니다.',
    ],
    takenBy('APL_SALES_QTY', '수주수량이 참조된 매출적용수량보다 작습니다.'),
    takenBy('LC_QTY', '수주수량이 참조된 LC수량보다 작습니다.'),
    takenBy('RS_REQ_QTY', '수주수량이 출고의뢰수량보다 작습니다.'),
    takenBy('PN_QTY', '수주수량이 생산계획수량보다 작습니다.'),
    takenBy('PE_QTY', '수주수량이 생산의뢰수량보다 작습니다.'),
    takenBy('PS_QTY', '수주수량이 생산실적수량보다 작습니다.'),
    takenBy('R1_QTY', '수주수량이 출고검사의뢰수량보다 작습니다.'),
    takenBy('R4_QTY', '수주수량이 수출검사의뢰수량보다 작습니다.'),
  ],
  withoutRows: 'refuse',
};

export const MPMSL10161100 = documentPage({
  ...salesOrderPage({
    quantity: storedQuantityAllows(quantityCheck, (head: SalesOrderFields) => ({ SO_NO: head.soNo })),
    vatInclude: (line, head) => head.vatType === '1' && line.QTY_REF_YN !== '1',
    afterPrice: 'SO_UC',
  }),
  title: '영업관리 ▶ 수주수정 ▶ 수주수정상세',
  open: salesOrderFromRow,
  head: salesOrderHeadRows({
    bizInfo: { locked: () => true },
    soDate: { locked: isAfterRefYn },
    custInfo: { locked: isAllRefYn, greyed: isAfterRefYn },
    vatType: { locked: isAllRefYn },
  }),
  handBack: (head) => ({
    SO_DT: head.soDate.replaceAll('-', ''),
    CUST_CD: head.custInfo.cd,
    CUST_NM: head.custInfo.nm,
    PIC_CD: head.picInfo.cd,
    PIC_NM: head.picInfo.nm,
    UC_TYPE: head.ucInfo.cd,
    UC_TYPE_NM: head.ucInfo.nm,
    VAT_TYPE: head.vatType,
    MEMO: head.etc1,
    SO_CLS_ST: head.soClsStNm === '마감' ? '1' : '0',
    SO_CLS_ST_NM: head.soClsStNm,
  }),
});
