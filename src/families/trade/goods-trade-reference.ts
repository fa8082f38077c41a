import type { Numeric } from '../../engine/document-kind';
import { LineAmounts } from '../../engine/line-amounts';
import { byCode, notNumbered } from '../../engine/reply-table';
import { NumberKind } from '../../services/amount-calc';
import { dateFormatter } from '../../services/grid-helper';
import type { StockDirection } from '../../services/stock-check-service';
import type { GridColumn } from '../data-grid/grid-column';
import { type Criterion, ofHead, onePicCriterion, periodCriteria } from '../document-list/criteria';
import type { HeadDeclaration, HeadField } from '../document/document-declaration';
import { alwaysInView, rowColumns, shownItem } from '../document/line-columns';
import { type Remainder, remainderAllows } from '../document/quantity-checks';
import type { FormRow } from '../field-form/form-field';
import type { ReferenceApplyDeclaration } from '../reference-apply/reference-apply';
import type { ReferencePosting } from '../reference-apply/reference-posting';
import type { GoodsTrade } from './goods-trade';
import { type StoredLine, lotColumn } from './goods-trade-columns';
import type { GoodsTradeHead } from './goods-trade-fields';

/** An open line of another document, with names that don't tell where it comes from, but for its own number, date and line. */
type SourceLine = StoredLine & {
  /** The line's number in the document that it comes from. */
  LINE_NO: number;
  PIC_NM: string;
  /** The document's remark. */
  MEMO: string;
  M_ETC1: string;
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
} & Record<`${string}_${'NO' | 'DT' | 'LINE_NO'}`, Numeric>;

interface SourceDeclaration {
  /** What the documents are called, as "수주" in "수주번호". */
  word: string;
  /** What the grid and its messages call them, where that differs. */
  listedAs?: string;
  /** All lines that can be found are in the same state, which is only shown. */
  state: { label: string; text: string };
  names: { number: `${string}_NO`; date: `${string}_DT`; line: `${string}_LINE_NO` };
  remark: 'MEMO' | 'M_ETC1';
  path: string;
  /** How much of a line may be taken, and where the server tells it. */
  remainder: Pick<Remainder<never>, 'path' | 'left'>;
  /** Whether lots are looked up for goods that come in or go out. */
  lots: StockDirection;
  /** Only goods that lie in the warehouse of the head are offered. */
  inWarehouse?: boolean;
}

interface GoodsTradeSource {
  /** For the page that picks the lines. */
  lines: Omit<ReferenceApplyDeclaration<GoodsTradeHead, SourceLine>, 'title'>;
  /** For the page that matches them with labels. */
  labels: { source: GridColumn<SourceLine>; posting: ReferencePosting<GoodsTradeHead, SourceLine> };
}

interface GoodsTradeReference {
  /** Entered as for any new document of the kind. */
  head: Pick<GoodsTrade['entry'], keyof HeadDeclaration<never> | 'open'> & {
    date: keyof GoodsTradeHead & string;
    acceptsDate: HeadField<GoodsTradeHead>['accepts'];
  };
  source(source: SourceDeclaration): GoodsTradeSource;
}

const amounts = new LineAmounts<SourceLine>({
  quantity: 'QTY',
  price: 'UC',
  amount: 'AMT',
  amountKor: 'AMT_KOR',
  vat: 'VAT',
  sum: 'AMT_SUM',
});

/** Chosen with the head. */
const given = { control: 'lookup', locked: () => true } as const;

interface Options {
  /** A closed month is only told when the head goes on. */
  takesAnyDate?: boolean;
}

/** How documents of a kind are made from lines of others. `path`: takes one line after the other. */
export function goodsTradeReference(
  { declared, kind, entry }: GoodsTrade,
  path: string,
  { takesAnyDate = false }: Options = {},
): GoodsTradeReference {
  const { direction, names, words } = declared;
  const posting: ReferencePosting<GoodsTradeHead, SourceLine> = {
    act: words.act,
    path,
    number: names.number.field,
    quantity: 'QTY',
    direction,
    record: (line, head, isFirst) => {
      const { UC_TYPE, ETC1, ...copied } = kind.headCopy(head);
      const place = { STORAGE_CD: head.storageInfo.cd, LCT_CD: head.lctInfo.cd };
      return { ...line, ...copied, ...(isFirst && { UC_TYPE, ETC1 }), ...place, ...amounts.fromPrice(line, head.vatType) };
    },
    refusals: byCode(declared.codes.sourceSave, {
      monthClosed: `${words.act}일자가 재고마감 되어 ${words.act}처리 할 수 없습니다.`,
      noNumber: notNumbered,
    }),
  };

  function source(declared: SourceDeclaration): GoodsTradeSource {
    const { word, listedAs = word, state, remark, path, remainder, lots, inWarehouse } = declared;
    const { number, date, line } = declared.names;
    const numberColumn = { field: number, header: `${listedAs}번호`, width: 112, align: 'center' } as const;
    return {
      lines: {
        caption: `${word}정보`,
        path,
        criteria: (head) => [
          [
            { ...given, ...ofHead(head, 'bizInfo'), label: '사업장', field: 'BIZ_CD', required: true },
            { name: 'state', label: state.label, control: 'shown', start: () => state.text },
          ],
          periodCriteria('frDate', 'toDate', `${word}일자`),
          [{ ...given, ...ofHead(head, 'custInfo'), label: '거래처', field: 'CUST_CD' }, onePicCriterion(head)],
          ...(inWarehouse ? [warehouse(head)] : []),
        ],
        columns: [
          ...rowColumns,
          numberColumn,
          { field: date, header: `${listedAs}일자`, width: 86, align: 'center', format: dateFormatter },
          { field: 'PIC_NM', header: '담당자' },
          { field: remark, header: '비고1' },
          ...shownItem,
          {
            field: 'QTY',
            header: '수량',
            type: 'Quantity',
            ...alwaysInView,
            keypad: {
              kind: NumberKind.QTY,
              accepts: remainderAllows<SourceLine>({
                ...remainder,
                key: (row) => ({ [number]: row[number], ITM_LINE_NO: row[line] }),
                message: `${listedAs}잔량이 참조가능 수량보다 큽니다.`,
              }),
              write: (_line, QTY) => ({ QTY }),
            },
          },
          { field: 'PJT_NM', header: '프로젝트', width: 75 },
          lotColumn(lots, 'QTY', (head: GoodsTradeHead) => head[names.date.head]),
          { field: 'ETC2', header: '비고2' },
        ],
        posting,
      },
      labels: { source: numberColumn, posting },
    };
  }

  const date = names.date.head;
  const acceptsDate = entry.head.flat().find(({ name }) => name === date)!.accepts;
  const head = takesAnyDate ? entry.head.map((row) => row.map(({ accepts, ...field }) => field) as unknown as typeof row) : entry.head;
  return { head: { ...entry, head, date, acceptsDate }, source };
}

const warehouse = (head: GoodsTradeHead): FormRow<Criterion> => [
  { ...given, ...ofHead(head, 'storageInfo'), label: '창고', field: 'STORAGE_CD' },
  { ...given, ...ofHead(head, 'lctInfo'), label: '장소', field: 'LCT_CD' },
];
