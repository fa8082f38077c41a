import type { DocumentKind, DocumentLine } from '../../engine/document-kind';
import type { Answer, Obstacle } from '../../engine/reply-table';
import type { HeadField } from '../document/document-declaration';
import { headCodes } from '../document/head-codes';
import { picField } from '../document/head-fields';
import type { FormRow } from '../field-form/form-field';
import { type PricedLine, emptyPricedLine } from './trade-columns';
import {
  type TradeHead,
  type TradeHeadRow,
  type TradeSide,
  bizField,
  custField,
  tradeCodes,
  ucTypeField,
  vatTypeField,
} from './trade-fields';

/** Code and name of a state: "Nm" or "_NM" stands behind the name's field. New documents have the first code. */
export interface TradeState {
  head: string;
  field: string;
  label: string;
  names: Readonly<Record<string, string>>;
  /** The codes that forbid every change. */
  locks: Readonly<Record<string, Obstacle>>;
}

/** Under which names a kind has the same things: in the head of its pages, and in the server's records. */
export interface TradeNames {
  number: { head: `${string}No`; field: `${string}_NO` };
  date: { head: `${string}Date`; field: `${string}_DT` };
  amounts: {
    quantity: `${string}_QTY`;
    price: `${string}_UC`;
    amount: `${string}_AMT`;
    amountKor: `${string}_AMT_KOR`;
    vat: `${string}_VAT`;
    sum: `${string}_AMT_SUM`;
  };
}

/** A kind of document with a partner, as far as the kinds only differ in names and words: orders, shipments, receipts and returns. */
export interface TradeFields extends TradeNames {
  side: TradeSide;
  /** The kind itself, as "출고" in "출고번호". */
  word: string;
  states: readonly TradeState[];
  /** Of the head, and of a line. */
  remarks: { head: 'MEMO'; line: 'ETC' } | { head: 'ETC1'; line: 'ETC2' };
}

/**
 * Fields that only the heads of one kind have. `column`: where records hold the code, the text or the date. It is copied into every
 * line and would overwrite a column of that name there: a kind whose lines have one can't take the field.
 */
export type FurtherFields<Head> = readonly FormRow<
  Omit<HeadField<Head>, 'name' | 'control'> & { column: string } & (
      { control: 'lookup'; name: `${string}Info` } | { control: 'text' | 'date'; name: string }
    )
>[];

/** Code and name, as the head holds them; nothing of a code that has no name. */
const stateOf = ({ head, names }: TradeState, code: string): object => (code in names ? { [head]: code, [`${head}Nm`]: names[code] } : {});

/** What is said where a state forbids the change. The head takes that state over. `word`: what stands before the state's name. */
export const stateLocks = <Head>({ states }: TradeFields, act: '수정' | '삭제', word = ''): Partial<Record<Obstacle, Answer<Head>>> =>
  ofEach(states, (state) =>
    Object.fromEntries(
      Object.entries(state.locks).map(([code, obstacle]) => [
        obstacle,
        { text: `${word}${state.names[code]} 되어 ${act} 할 수 없습니다.`, then: { lock: stateOf(state, code) } },
      ]),
    ),
  );

const firstOf = ({ names }: TradeState): string => Object.keys(names)[0]!;
const ofEach = (states: readonly TradeState[], fields: (state: TradeState) => object): object => Object.assign({}, ...states.map(fields));

/** The compiler knows the names of each kind, but not here, where they stand for those of all. */
type Named = Record<string, string>;

type Shared = 'number' | 'numbered' | 'headCopy' | 'headOf' | 'headComplete';

/** What a kind does its own way with a field of the head, above all when it locks it. */
type OwnRules<Head> = Partial<Record<'bizInfo' | 'date' | 'custInfo' | 'vatType', Partial<HeadField<Head>>>>;

/** What all documents with a partner do alike with their heads. `further`: what the kind's heads have besides. */
export function tradeHead<Head extends TradeHead, Line extends DocumentLine>(
  { side, word, number, date, states, remarks }: TradeFields,
  further: FurtherFields<Head> = [],
) {
  const columns: typeof tradeCodes.columns & Record<'etc1' | `${string}Date`, string> = {
    ...tradeCodes.columns,
    [date.head]: date.field,
    etc1: remarks.head,
    ...Object.fromEntries(further.flat().map(({ name, column }) => [name, column])),
  };
  const records = headCodes(columns);
  /** Only the server writes them. */
  const shown = headCodes(
    Object.fromEntries(
      states.flatMap(({ head, field }) => [
        [head, field],
        [`${head}Nm`, `${field}_NM`],
      ]),
    ),
  );
  const emptyHead = {
    ...records.empty,
    vatType: '1',
    [number.head]: '',
    ...shown.empty,
    ...ofEach(states, (state) => ({ [state.head]: firstOf(state) })),
  };
  return {
    emptyHead,
    kind: {
      number,
      numbered: ofEach(states, (state) => stateOf(state, firstOf(state))),
      headCopy: records.codes,
      headOf: (line: Named, head: TradeHead & Named) => ({
        ...records.read(line, head),
        // Lines tell that the document was closed, not that it is open again. A list knows what the company calls the state.
        ...ofEach(states, (state) => {
          const code = String(line[state.field]);
          return [head[state.head], firstOf(state)].includes(code) ? {} : stateOf(state, code);
        }),
      }),
      headComplete: (head: TradeHead & Named) => !!(head[date.head] && head.custInfo.cd && head.ucInfo.cd && head.vatType),
    } as unknown as Pick<DocumentKind<Head, Line>, Shared>,
    /** The head of an existing document, as the lists have it. */
    open: (row: TradeHeadRow & Named) => ({
      ...emptyHead,
      ...records.read(row, emptyHead),
      ...shown.read(row),
      [number.head]: row[number.field],
    }),
    /** What the lists take back; see `HeadCodes.changes`. */
    handBack: (head: TradeHead, fixed: readonly (keyof typeof columns)[]) => ({ ...records.changes(head, fixed), ...shown.row(head) }),
    /** Its fields in their order. `lock`: when they are locked, but for those with rules of their own. */
    rows: (lock: Partial<HeadField<Head>>, own: OwnRules<Head>) =>
      [
        [
          { ...bizField, ...lock, ...own.bizInfo },
          { name: number.head, label: `${word}번호`, control: 'shown' },
        ],
        [
          { name: date.head, label: `${word}일자`, control: 'date', id: 'dtCtrl', required: true, ...lock, ...own.date },
          ...states.map(({ head, label }) => ({ name: `${head}Nm`, label, control: 'shown' })),
        ],
        [
          { ...custField, ...lock, ...own.custInfo },
          { ...picField, ...lock },
        ],
        [
          { ...ucTypeField(side), ...lock },
          { ...vatTypeField, ...lock, ...own.vatType },
        ],
        ...further.map((row) => row.map((field) => ({ ...lock, ...field }))),
        [{ name: 'etc1', label: '비고1', control: 'text', ...lock }],
      ] as unknown as readonly FormRow<HeadField<Head>>[],
  };
}

export const newLineOf = ({ amounts, states, remarks }: TradeFields): PricedLine & object => ({
  ...emptyPricedLine,
  ...Object.fromEntries([...Object.values(amounts), remarks.line].map((field) => [field, null])),
  ...ofEach(states, (state) => ({ [state.field]: firstOf(state) })),
});
