import type { QuantityRule, StoredQuantities } from '../../../engine/quantity-check';
import { documentPage } from '../../../families/document/document-page';
import { storedQuantityAllows } from '../../../families/document/quantity-checks';
import { exact } from '../../../services/amount-calc';
import { ApiPaths } from '../../../services/api-paths';
import { EnvSettings } from '../../../services/env-settings';
import { type ShipmentFields, shipmentFromRow, shipmentPage } from '../shipment';

/** A line may grow by what its source document has left. An inspection counts before the order that it came from. */
const beyondSource = (source: string, rest: string, message: string, applies: (row: StoredQuantities) => boolean): QuantityRule => [
  (row, entered) => applies(row) && row.text(source) !== '' && row.quantity(rest) < exact(entered - row.quantity('SALES_QTY')),
  message,
];
const bounds =
  (...codes: string[]) =>
  (row: StoredQuantities) =>
    codes.includes(EnvSettings.EST_SO_REF_YN) && row.text('Q1_NO') === '';

const rules: QuantityRule[] = [
  [({ quantity }, entered) => quantity('RTN_QTY') > 0 && quantity('RTN_QTY') > entered, '매출수량이 참조된 반품수량보다 작습니다.'],
  beyondSource('SO_NO', 'REF_SO_QTY_RED', '참조한 수주수량보다 매출수량이 더 큽니다.', bounds('2', '3')),
  beyondSource('EST_NO', 'REF_EST_QTY_RED', '참조한 견적수량보다 매출수량이 더 큽니다.', bounds('1', '3')),
  beyondSource('Q1_NO', 'REF_Q1_QTY_RED', '참조한 검사수량보다 매출수량이 더 큽니다.', () => true),
  beyondSource('FO_NO', 'REF_FO_QTY_RED', '매출수량이 참조한 주문수량보다 더 큽니다.', () => true),
];

export const MPMSL10213100 = documentPage({
  ...shipmentPage({
    quantity: storedQuantityAllows({ path: ApiPaths.SALES.SALES_QTY_CHECK, rules, withoutRows: 'refuse' }, (head: ShipmentFields) => ({
      SALES_NO: head.salesNo,
    })),
    vatInclude: (line, head) => head.vatType === '1' && line.RTN_YN !== '1',
    afterPrice: 'SALES_UC',
  }),
  fromLines: ([first]) => ({ storageInfo: { cd: first?.STORAGE_CD ?? '', nm: first?.STORAGE_NM ?? '' } }),
  title: '영업관리 ▶ 출고수정 ▶ 출고수정상세',
  open: shipmentFromRow,
  handBack: (head) => ({
    PIC_CD: head.picInfo.cd,
    PIC_NM: head.picInfo.nm,
    UC_TYPE: head.ucInfo.cd,
    UC_TYPE_NM: head.ucInfo.nm,
    VAT_TYPE: head.vatType,
    ETC1: head.etc1,
    SALES_SLIP_ST: head.salesSlipSt || '0',
    SALES_SLIP_ST_NM: head.salesSlipStNm,
  }),
});
