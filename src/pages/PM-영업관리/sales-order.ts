import { type OrderHead, type OrderLine, type OrderRow, tradeOrder } from '../../families/document/trade-order';
import { ApiPaths, documentPaths } from '../../services/api-paths';

export type SalesOrderRow = OrderRow<'SO', 'CLS'>;

const isClsYn = (head: { soClsSt: string }): boolean => head.soClsSt === '1';

/** Later documents depend on the order, or none can any more. */
const isAfterRefYn = (head: OrderHead<'SO', 'CLS'>): boolean => isClsYn(head) || !!head.isAfterRefYn;
/** Or it comes from an estimate. */
const isAllRefYn = (head: OrderHead<'SO', 'CLS'>): boolean => !!head.isEstYn || isAfterRefYn(head);

/** A later document holds the line's quantity: its price and dates are agreed. */
const isFree = (line: OrderLine<'SO', 'CLS'>): boolean => line.QTY_REF_YN !== '1';

export const salesOrder = tradeOrder({
  side: 'sales',
  word: '수주',
  names: {
    number: { head: 'soNo', field: 'SO_NO' },
    date: { head: 'soDate', field: 'SO_DT' },
    amounts: { quantity: 'SO_QTY', price: 'SO_UC', amount: 'SO_AMT', amountKor: 'SO_AMT_KOR', vat: 'SO_VAT', sum: 'SO_AMT_SUM' },
    states: [{ head: 'soClsSt', field: 'SO_CLS_ST', label: '수주마감', names: { 0: '미마감', 1: '마감' } }],
  },
  paths: documentPaths(ApiPaths.SALES, 'SO'),
  headCodes: 2,
  locked: isClsYn,
  dependence: (row) => ({
    isEstYn: !!row.EST_NO,
    isAfterRefYn: [row.SO_SALES_YN, row.SO_R1_YN, row.SO_R4_YN, row.SO_RS_YN].includes('1') || row.H_PE_ST !== '1',
  }),
  locks: { date: { locked: isAfterRefYn }, custInfo: { locked: isAllRefYn, greyed: isAfterRefYn }, vatType: { locked: isAllRefYn } },
  free: {
    ITM_NM: (_line, head) => !head.isEstYn,
    VAT_INCLUDE_ST_NM: isFree,
    QC_YN_NM: (line) => line.QC_REF_YN !== '1',
    price: isFree,
    PJT_NM: (line, head) => isFree(line) && !head.isEstYn,
    DUE_DT: isFree,
  },
  inspections: 'SO_QC_YN',
});
