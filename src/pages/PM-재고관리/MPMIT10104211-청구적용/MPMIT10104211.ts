/*
 * Lists request lines from which a release is filled, with one quantity to enter, `CPT_QTY`. The
 * entry passes `accepts`, which compares it with what is left of the request, and is then posted
 * through `releasePosting`. MPMIT10104212 is its barcode page.
 */
import { alwaysInView } from '../../../families/document/line-columns';
import { remainderAllows } from '../../../families/document/quantity-checks';
import { referenceApplyPage } from '../../../families/reference-apply/reference-apply';
import { NumberKind } from '../../../services/amount-calc';
import { ApiPaths } from '../../../services/api-paths';
import { type WantedLine, releasePosting, requestNumber, wantedLines } from '../release-reference';

const accepts = remainderAllows<WantedLine>({
  path: ApiPaths.PM_INV.PD_REL_MQ_REF_QTY_CHECK,
  // The check calls the line number `ITM_LINE_NO`, while the line holds it as `MQ_LINE_NO`.
  key: (line) => ({ MQ_NO: line.MQ_NO, ITM_LINE_NO: line.MQ_LINE_NO }),
  left: ['REF_QTY_CAL'],
  message: '적용청구수량이 청구잔량보다 큽니다.',
});

/**
 * The field that the keypad writes and the one named in `posting` have to stay the same.
 */
export const MPMIT10104211 = referenceApplyPage({
  ...wantedLines({
    number: requestNumber,
    date: { field: 'MQ_DT', header: '청구일자' },
    remark: 'MQ_ETC1',
    state: { label: '청구마감', text: '진행' },
    quantities: [
      {
        ...alwaysInView,
        field: 'CPT_QTY',
        header: '수량',
        type: 'Quantity',
        keypad: { kind: NumberKind.QTY, accepts, write: (_line, CPT_QTY) => ({ CPT_QTY }) },
      },
    ],
  }),
  title: '재고관리 ▶ 생산자재출고입력(청구적용) ▶ 청구적용',
  caption: '청구정보',
  path: ApiPaths.PM_INV.PD_REL_MQ_REF_SELECT,
  posting: releasePosting('1', 'CPT_QTY'),
  barcode: 'MPMIT10104212',
});
