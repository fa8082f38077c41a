import type { DocumentKind } from '../../engine/document-kind';
import type { Answer, Obstacle } from '../../engine/reply-table';
import { GetDatetimeControlValue } from '../../services/control-helper';
import type { FormRow } from '../field-form/form-field';
import type { HeadField } from './document-declaration';
import { picField } from './head-fields';
import { type PricedLine, emptyPricedLine } from './trade-columns';
import {
  type TradeHead,
  type TradeHeadCopy,
  type TradeHeadRow,
  type TradeSide,
  bizField,
  custField,
  emptyTradeHead,
  tradeHeadCopy,
  tradeHeadOf,
  ucTypeField,
  vatTypeField,
} from './trade-head';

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

/** What orders and the goods that follow them do alike with these and with their remarks. */
export interface TradeFields extends TradeNames {
  /** The kind itself, as "출고" in "출고번호". */
  word: string;
  states: readonly TradeState[];
  /** Of the head, and of a line. */
  remarks: { head: 'MEMO'; line: 'ETC' } | { head: 'ETC1'; line: 'ETC2' };
}

/** The compiler knows the names of each kind, but not here, where they stand for those of all. */
type Named = Record<string, string | undefined>;

/** Code and name, as the head holds them; nothing of a code that has no name. */
const stateOf = ({ head, names }: TradeState, code: string): object => (code in names ? { [head]: code, [`${head}Nm`]: names[code] } : {});

/** What is said of each such code, and that the head takes it over. `word`: what stands before the state's name. */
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

type Shared = 'number' | 'numbered' | 'headCopy' | 'headOf' | 'headComplete';

/** What the kinds do alike with their heads. */
export const tradeKind = <Head extends TradeHead, Line extends PricedLine & Partial<TradeHeadCopy>>({
  number,
  date,
  states,
  remarks,
}: TradeFields): Pick<DocumentKind<Head, Line>, Shared> =>
  ({
    number,
    numbered: ofEach(states, (state) => stateOf(state, firstOf(state))),
    headCopy: (head: TradeHead & Named) => ({
      ...tradeHeadCopy(head),
      [date.field]: head[date.head]!.replaceAll('-', ''),
      [remarks.head]: head.etc1,
    }),
    headOf: (line: Partial<TradeHeadCopy> & Named, head: TradeHead & Named) => ({
      ...tradeHeadOf(line, head),
      [date.head]: line[date.field] ? GetDatetimeControlValue(line[date.field]) : undefined,
      etc1: line[remarks.head],
      // Lines tell that the document was closed, not that it is open again. A list knows what the company calls the state.
      ...ofEach(states, (state) => {
        const code = String(line[state.field]);
        return [head[state.head], firstOf(state)].includes(code) ? {} : stateOf(state, code);
      }),
    }),
    headComplete: (head: TradeHead & Named) => !!(head[date.head] && head.custInfo.cd && head.ucInfo.cd && head.vatType),
  }) as unknown as Pick<DocumentKind<Head, Line>, Shared>;

export const emptyHeadOf = ({ number, date, states }: TradeFields): TradeHead & object => ({
  ...emptyTradeHead,
  [number.head]: '',
  [date.head]: '',
  ...ofEach(states, (state) => ({ [state.head]: firstOf(state), [`${state.head}Nm`]: '' })),
});

export const newLineOf = ({ amounts, states, remarks }: TradeFields): PricedLine & object => ({
  ...emptyPricedLine,
  ...Object.fromEntries([...Object.values(amounts), remarks.line].map((field) => [field, null])),
  ...ofEach(states, (state) => ({ [state.field]: firstOf(state) })),
});

/** The head of an existing document, as the lists have it. */
export const headOfRow = ({ number, date, states, remarks }: TradeFields, row: TradeHeadRow): TradeHead & object => {
  const named = row as TradeHeadRow & Named;
  return {
    ...tradeHeadOf(row),
    [number.head]: named[number.field],
    [date.head]: GetDatetimeControlValue(named[date.field]),
    ...ofEach(states, ({ head, field }) => ({ [head]: named[field], [`${head}Nm`]: named[`${field}_NM`] })),
    etc1: named[remarks.head] ?? '',
  };
};

/** What the lists take back of the head, but for what a number locks. */
export const rowOfHead = ({ states, remarks }: TradeFields, head: TradeHead): object => {
  const named = head as TradeHead & Named;
  return {
    PIC_CD: head.picInfo.cd,
    PIC_NM: head.picInfo.nm,
    UC_TYPE: head.ucInfo.cd,
    UC_TYPE_NM: head.ucInfo.nm,
    VAT_TYPE: head.vatType,
    [remarks.head]: head.etc1,
    ...ofEach(states, (state) => ({ [state.field]: named[state.head], [`${state.field}_NM`]: named[`${state.head}Nm`] })),
  };
};

/** The fields of a head in their order. `own`: what a kind does with them its own way, above all when it locks them. */
export function headRowsOf<Head extends TradeHead>(
  { word, number, date, states }: TradeFields,
  side: TradeSide,
  own: Record<'bizInfo' | 'date' | 'custInfo' | 'picInfo' | 'ucInfo' | 'vatType' | 'etc1', Partial<HeadField<Head>>>,
): readonly FormRow<HeadField<Head>>[] {
  const shown = states.map(({ head, label }) => ({ name: `${head}Nm`, label, control: 'shown' }));
  const rows = [
    [
      { ...bizField, ...own.bizInfo },
      { name: number.head, label: `${word}번호`, control: 'shown' },
    ],
    [{ name: date.head, label: `${word}일자`, control: 'date', id: 'dtCtrl', required: true, ...own.date }, ...shown],
    [
      { ...custField, ...own.custInfo },
      { ...picField, ...own.picInfo },
    ],
    [
      { ...ucTypeField(side), ...own.ucInfo },
      { ...vatTypeField, ...own.vatType },
    ],
    [{ name: 'etc1', label: '비고1', control: 'text', ...own.etc1 }],
  ];
  return rows as unknown as readonly FormRow<HeadField<Head>>[];
}
