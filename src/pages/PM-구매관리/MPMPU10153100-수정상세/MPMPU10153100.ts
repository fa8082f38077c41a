import { documentPage } from '../../../families/document/document-page';
import { beyondSource } from '../../../families/document/quantity-checks';
import { ApiPaths } from '../../../services/api-paths';
import { receipt } from '../receipt';

const beyond = beyondSource('PUR_QTY');

export const MPMPU10153100 = documentPage({
  ...receipt.edit({
    quantity: {
      path: ApiPaths.PUR.PUR_QTY_CHECK,
      rules: [
        // An inspection counts before the order that it came from.
        beyond('PO_NO', 'PO_QTY_RED', '매입수량이 참조한 발주수량보다 큽니다.', ({ text }) => text('Q2_NO') === ''),
        [
          ({ text, quantity }, entered) => text('PUR_NO') !== '' && entered < quantity('RTN_QTY'),
          '매입수량이 참조된 반품수량보다 작습니다.',
        ],
        beyond('Q2_NO', 'Q2_QTY_RED', '매입수량이 참조한 검사수량보다 큽니다.'),
        beyond('FP_NO', 'FP_QTY_RED', '매입수량이 참조한 구매수량보다 큽니다.'),
      ],
    },
    vatInclude: (line) => line.RTN_YN !== '1' && !line.PO_NO && !line.Q2_NO,
  }),
  title: '구매관리 ▶ 입고수정 ▶ 입고수정상세',
});
