import { takenBy } from '../../../engine/quantity-check';
import { documentPage } from '../../../families/document/document-page';
import { exact } from '../../../services/amount-calc';
import { ApiPaths } from '../../../services/api-paths';
import { purchaseOrder } from '../purchase-order';

export const MPMPU10121100 = documentPage({
  ...purchaseOrder.edit({
    quantity: {
      path: ApiPaths.PUR.PO_QTY_CHECK,
      rules: [
        [
          ({ text, quantity }, entered) => text('REF_PO_NO') !== '' && entered < quantity('APL_PUR_QTY'),
          '발주수량이 매입참조된 수량보다 작습니다.',
        ],
        [
          ({ text, quantity }, entered) => text('REF_PO_REQ_NO') !== '' && quantity('REF_QTY_CAL') < exact(entered - quantity('PO_QTY')),
          '발주수량이 발주요청수량보다 큽니다.',
        ],
        takenBy('R2_QTY', '발주수량이 입고검사의뢰수량보다 작습니다.'),
        takenBy('R5_QTY', '발주수량이 수입검사의뢰수량보다 작습니다.'),
      ],
    },
    refusals: 'systemAlert',
  }),
  title: '구매관리 ▶ 발주수정 ▶ 발주수정상세',
});
