import { referenceApplyPage } from '../../../families/reference-apply/reference-apply';
import { ApiPaths } from '../../../services/api-paths';
import { salesOrderNumber, shipmentSource } from '../shipment-reference';

export const MPMSL10211100 = referenceApplyPage({
  ...shipmentSource({
    state: { label: '수주마감', text: '미마감' },
    number: salesOrderNumber,
    date: { field: 'SO_DT', header: '수주일자' },
    remainder: {
      path: ApiPaths.SALES.SALES_SO_REF_QTY_CHECK,
      key: (line) => ({ SO_NO: line.SO_NO, ITM_LINE_NO: line.SO_ITM_LINE_NO }),
      left: ({ quantity }) => quantity('SO_QTY') - quantity('APL_SALES_QTY') - quantity('R1_QTY') - quantity('R4_QTY'),
      message: '수주잔량이 참조가능 수량보다 큽니다.',
    },
  }),
  title: '영업관리 ▶ 출고입력(수주적용) ▶ 수주적용',
  caption: '수주정보',
  path: ApiPaths.SALES.SALES_SO_REF_SELECT,
  barcode: 'MPMSL10211110',
});
