import { documentPage } from '../../../families/document/document-page';
import { beyondSource } from '../../../families/document/quantity-checks';
import { ApiPaths } from '../../../services/api-paths';
import { salesReturn } from '../sales-return';

export const MPMSL10372100 = documentPage({
  ...salesReturn.edit({
    quantity: {
      path: ApiPaths.SALES.SALES_RTN_QTY_CHECK,
      rules: [
        beyondSource('RTN_QTY')('SALES_NO', 'SALES_QTY_RED', '반품수량이 참조한 매출수량보다 큽니다.'),
        [({ quantity }, entered) => quantity('R3_QTY') > entered, '반품수량이 참조된 재고검사의뢰수량보다 작습니다.'],
      ],
    },
    afterPrice: 'SALES_RTN_UC',
  }),
  title: '영업관리 ▶ 출고반품수정 ▶ 출고반품수정상세',
});
