import { documentPage } from '../../../families/document/document-page';
import { beyondSource } from '../../../families/document/quantity-checks';
import { ApiPaths } from '../../../services/api-paths';
import { purchaseReturn } from '../purchase-return';

export const MPMPU10272100 = documentPage({
  ...purchaseReturn.edit({
    quantity: {
      path: ApiPaths.PUR.PUR_RTN_QTY_CHECK,
      rules: [beyondSource('RTN_QTY')('PUR_NO', 'PUR_QTY_RED', '반품수량이 참조한 매입수량보다 큽니다.')],
    },
  }),
  title: '구매관리 ▶ 입고반품수정 ▶ 입고반품수정상세',
});
