import { referenceApplyPage } from '../../../families/reference-apply/reference-apply';
import { ApiPaths } from '../../../services/api-paths';
import { given, inspectionNumber, shipmentSource } from '../shipment-reference';

const inspections = shipmentSource({
  state: { label: '합격여부', text: '합격' },
  number: inspectionNumber,
  date: { field: 'Q1_DT', header: '검사일자' },
  remainder: {
    path: ApiPaths.SALES.SALES_QC_REF_QTY_CHECK,
    key: (line) => ({ Q1_NO: line.Q1_NO, ITM_LINE_NO: line.Q1_LINE_NO }),
    left: ({ quantity }) => quantity('REF_QTY_CAL'),
    message: '검사잔량이 참조가능 수량보다 큽니다.',
  },
});

/** Goods that have passed wait where they were inspected. */
export const MPMSL10212100 = referenceApplyPage({
  ...inspections,
  title: '영업관리 ▶ 출고입력(검사적용) ▶ 검사적용',
  caption: '검사정보',
  criteria: [
    ...inspections.criteria,
    [
      { ...given, name: 'storageInfo', label: '창고' },
      { ...given, name: 'lctInfo', label: '장소' },
    ],
  ],
  path: ApiPaths.SALES.SALES_QC_REF_SELECT,
  params: (criteria) => ({ ...inspections.params(criteria), STORAGE_CD: criteria.storageInfo.cd, LCT_CD: criteria.lctInfo.cd }),
  barcode: 'MPMSL10212110',
});
