import type { Numeric } from '../../engine/document-kind';

/** Documents whose goods get serial numbers: what the page and the goods' way are called, the list, and the document itself. */
export const slipKinds = {
  PM_PUR: { title: '구매관리 ▶ Serial입고처리', gubun: '입고', midTitle: '매입', colName: '매입' },
  PM_SALES: { title: '영업관리 ▶ Serial출고처리', gubun: '출고', midTitle: '매출', colName: '매출' },
  PD_RELEASE: { title: '재고관리 ▶ 생산자재Serial출고', gubun: '출고', midTitle: '생산자재출고', colName: '출고' },
  PM_RCV: { title: '재고관리 ▶ 생산품Serial입고', gubun: '입고', midTitle: '생산품입고', colName: '입고' },
} as const;

export type SerialSlipKind = keyof typeof slipKinds;

/** A line of such a document, with the number of serials that it has. */
export interface SerialSlipLine {
  SLIP_NO: string;
  ITM_LINE_NO: Numeric;
  SLIP_DT: string;
  ITM_CD: string;
  ITM_NM: string;
  UNIT_NM: string;
  QTY: Numeric;
  SERIAL_QTY: Numeric;
}

/** The line for which serials are to be registered. */
export interface SerialEntryRequest {
  data: readonly [SerialSlipLine];
  gubunParam: SerialSlipKind;
  title: string;
  gubun: string;
  colName: string;
}
