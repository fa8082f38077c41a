import type { QuantityRule, StoredQuantities } from '../../../engine/quantity-check';
import { documentPage } from '../../../families/document/document-page';
import { beyondSource } from '../../../families/document/quantity-checks';
import { ApiPaths } from '../../../services/api-paths';
import { EnvSettings } from '../../../services/env-settings';
import { shipment } from '../shipment';

const beyond = beyondSource('SALES_QTY');
/** An inspection counts before the order that it came from. */
const bounds =
  (...codes: string[]) =>
  (row: StoredQuantities) =>
    codes.includes(EnvSettings.EST_SO_REF_YN) && row.text('Q1_NO') === '';

const rules: QuantityRule[] = [
  [({ quantity }, entered) => quantity('RTN_QTY') > 0 && quantity('RTN_QTY') > entered, '매출수량이 참조된 반품수량보다 작습니다.'],
  beyond('SO_NO', 'REF_SO_QTY_RED', '참조한 수주수량보다 매출수량이 더 큽니다.', bounds('2', '3')),
  beyond('EST_NO', 'REF_EST_QTY_RED', '참조한 견적수량보다 매출수량이 더 큽니다.', bounds('1', '3')),
  beyond('Q1_NO', 'REF_Q1_QTY_RED', '참조한 검사수량보다 매출수량이 더 큽니다.'),
  beyond('FO_NO', 'REF_FO_QTY_RED', '매출수량이 참조한 주문수량보다 더 큽니다.'),
];

export const MPMSL10213100 = documentPage({
  ...shipment.edit({
    quantity: { path: ApiPaths.SALES.SALES_QTY_CHECK, rules },
    vatInclude: (line) => line.RTN_YN !== '1',
    afterPrice: 'SALES_UC',
  }),
  title: '영업관리 ▶ 출고수정 ▶ 출고수정상세',
});
