import type { DocumentKind, DocumentLine } from './document-kind';

/** For the tests of this folder: the least that a kind of document has. */
export interface Head {
  no: string;
  state: string;
  cust: string;
  memo: string;
  storage: string;
}

/** Travels with its document's number and a copy of the head. */
export interface Line extends DocumentLine {
  QTY: number;
  ETC?: string;
  /** The customer for whom it is priced. */
  FOR?: string;
  SO_NO?: string;
  CUST?: string;
  MEMO?: string;
  STATE?: string;
  DETAIL_STATUS?: string;
  HEAD_STATUS?: string;
}

export const kind: DocumentKind<Head, Line> = {
  number: { head: 'no', field: 'SO_NO' },
  numbered: { state: '미마감' },
  paths: { save: 'save', select: 'select', deleteCheck: 'check', delete: 'delete' },
  emptyHead: { no: '', state: '', cust: '', memo: '', storage: 'W1' },
  headCopy: ({ cust, memo }) => ({ CUST: cust, MEMO: memo }),
  headOf: ({ CUST, MEMO, STATE }) => ({ cust: CUST, memo: MEMO, state: STATE }),
  newLine: () => ({ ITM_CD: '', ITM_NM: '', QTY: 0 }),
  locked: (head) => head.state === '마감',
  headComplete: (head) => head.cust !== '',
  lineComplete: (line) => line.ITM_NM !== '',
  replies: {
    line: {
      ERR_01: { text: '채번', then: 'clearItem' },
      ERR_02: { text: '마감', then: { lock: { state: '마감' } } },
      ERR_03: { text: '삭제', then: 'gone' },
      ERR_04: { text: '라인 삭제', then: 'removeLine' },
      ERR_05: { text: '거래중지', then: 'reload', unnumbered: { undo: 'cust' } },
    },
    head: { ERR_02: { text: '마감 되어 수정 할 수 없습니다.', then: { lock: { state: '마감' } } } },
    barcode: { ERR_01: { text: '채번', then: 'none' } },
    deleteCheck: {},
  },
};
