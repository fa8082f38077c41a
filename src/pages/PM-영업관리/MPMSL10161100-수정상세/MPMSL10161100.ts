import { takenBy } from '../../../engine/quantity-check';
import { documentPage } from '../../../families/document/document-page';
import { exact } from '../../../services/amount-calc';
import { ApiPaths } from '../../../services/api-paths';
import { salesOrder } from '../sales-order';

export const MPMSL10161100 = documentPage({
  ...salesOrder.edit({
    quantity: {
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
    },
    afterPrice: 'SO_UC',
  }),
  title: '영업관리 ▶ 수주수정 ▶ 수주수정상세',
});
