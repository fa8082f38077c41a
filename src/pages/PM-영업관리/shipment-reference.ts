import type { Numeric } from '../../engine/document-kind';
import { LineAmounts } from '../../engine/line-amounts';
import type { GridColumn } from '../../families/data-grid/grid-column';
import { rowColumns } from '../../families/document/line-columns';
import { type Remainder, remainderAllows } from '../../families/document/quantity-checks';
import { type StockLine, lotColumn } from '../../families/document/stock-columns';
import { periodCriteria } from '../../families/document-list/criteria';
import type { ReferenceApplyDeclaration } from '../../families/reference-apply/reference-apply';
import type { ReferencePosting } from '../../families/reference-apply/reference-posting';
import { NumberKind } from '../../services/amount-calc';
import { ApiPaths } from '../../services/api-paths';
import { dateFormatter } from '../../services/grid-helper';
import { type ShipmentFields, newShipment, shipment, shipmentHead } from './shipment';

/** An open line of a sales order, or one that an inspection has passed, with names that don't tell where it comes from. */
export interface SourceLine extends StockLine {
  SO_NO: string;
  SO_DT: string;
  SO_ITM_LINE_NO: number;
  Q1_NO: string;
  Q1_DT?: string;
  Q1_LINE_NO: number | string;
  /** The line's number in the document that it comes from. */
  LINE_NO: number;
  PIC_NM: string;
  MEMO: string;
  STD: string;
  UNIT_NM: string;
  PJT_NM: string;
  VAT_INCLUDE_ST: string;
  QTY: Numeric;
  UC: Numeric;
  AMT?: Numeric;
  AMT_KOR?: Numeric;
  VAT?: Numeric;
  AMT_SUM?: Numeric;
  ETC2: string | null;
}

const amounts = new LineAmounts<SourceLine>({
  quantity: 'QTY',
  price: 'UC',
  amount: 'AMT',
  amountKor: 'AMT_KOR',
  vat: 'VAT',
  sum: 'AMT_SUM',
});

export const shipmentPosting: ReferencePosting<ShipmentFields, SourceLine> = {
  act: '출고',
  path: ApiPaths.SALES.SALES_REF_SAVE,
  number: 'SALES_NO',
  quantity: 'QTY',
  direction: 'OUT',
  record: (line, head, isFirst) => {
    const { UC_TYPE, ETC1, ...copied } = shipment.headCopy(head);
    const place = { STORAGE_CD: head.storageInfo.cd, LCT_CD: head.lctInfo.cd };
    return { ...line, ...copied, ...(isFirst && { UC_TYPE, ETC1 }), ...place, ...amounts.fromPrice(line, head.vatType) };
  },
  refusals: { ERR_01: '출고일자가 재고마감 되어 출고처리 할 수 없습니다.', ERR_02: '채번 오류 입니다.' },
};

/** The head is entered as that of any new shipment. */
export const shipmentReferenceHead = { ...shipmentHead, open: newShipment, date: 'salesDate' } as const;

export const salesOrderNumber: GridColumn<SourceLine> = { field: 'SO_NO', header: '수주번호', width: 112, align: 'center' };
export const inspectionNumber: GridColumn<SourceLine> = { field: 'Q1_NO', header: '검사번호', width: 112, align: 'center' };

/** The shipment's head, and what narrows the search besides. */
interface SourceCriteria extends ShipmentFields {
  state: string;
  frDate: string;
  toDate: string;
}

/** Settled by the head. */
export const given = { control: 'lookup', locked: () => true } as const;

interface Source {
  /** All lines that can be found are in the same state, which is only shown. */
  state: { label: string; text: string };
  number: GridColumn<SourceLine>;
  date: { field: 'SO_DT' | 'Q1_DT'; header: string };
  remainder: Remainder<SourceLine>;
}

/** What the pages that pick a shipment's lines have in common. */
export const shipmentSource = ({
  state,
  number,
  date,
  remainder,
}: Source): Omit<ReferenceApplyDeclaration<ShipmentFields, SourceCriteria, SourceLine>, 'title' | 'caption' | 'path'> => ({
  open: (head, common) => ({ ...head, state: state.text, frDate: common.getMonthFirsttDay(), toDate: common.getMonthLasttDay() }),
  criteria: [
    [
      { ...given, name: 'bizInfo', label: '사업장', required: true },
      { name: 'state', label: state.label, control: 'shown' },
    ],
    periodCriteria('frDate', 'toDate', date.header),
    [
      { ...given, name: 'custInfo', label: '거래처' },
      { name: 'picInfo', label: '담당자', control: 'lookup', clearable: true, lookup: (controlhelper) => controlhelper.SetPicDialog() },
    ],
  ],
  params: (criteria) => ({
    BIZ_CD: criteria.bizInfo.cd,
    FR_DT: criteria.frDate,
    TO_DT: criteria.toDate,
    CUST_CD: criteria.custInfo.cd,
    PIC_CD: criteria.picInfo.cd,
  }),
  columns: [
    ...rowColumns,
    number,
    { ...date, width: 86, align: 'center', format: dateFormatter },
    { field: 'PIC_NM', header: '담당자' },
    { field: 'MEMO', header: '비고1' },
    { field: 'ITM_CD', header: '품번' },
    { field: 'ITM_NM', header: '품명', width: 100, pinned: true },
    { field: 'STD', header: '규격' },
    { field: 'UNIT_NM', header: '단위', width: 40, align: 'center' },
    {
      field: 'QTY',
      header: '수량',
      type: 'Quantity',
      keypad: { kind: NumberKind.QTY, accepts: remainderAllows(remainder), write: (_line, QTY) => ({ QTY }) },
    },
    { field: 'PJT_NM', header: '프로젝트', width: 75 },
    lotColumn('OUT', 'QTY', (head: ShipmentFields) => head.salesDate),
    { field: 'ETC2', header: '비고2' },
  ],
  posting: shipmentPosting,
});
