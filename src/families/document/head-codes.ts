import { type Picked, notPicked, pickedOf } from './head-fields';

/** "BIZ_CD" → "BIZ_NM", "IA_KIND" → "IA_KIND_NM" */
type NameOf<Code extends string> = Code extends `${infer Stem}_CD` ? `${Stem}_NM` : `${Code}_NM`;

/** Fields of a head that hold a code with its name, and how they stand in records. */
export interface HeadCodes<Field extends string, Code extends string> {
  empty: Record<Field, Picked>;
  /** As lines carry them to the server. */
  codes(head: Record<Field, Picked>): Record<Code, string>;
  /** As lists show them. */
  row(head: Record<Field, Picked>): Record<Code | NameOf<Code>, string>;
  /** From a list's row, or from one of the document's lines. `known`: the head so far, since lines don't bring all names. */
  read(record: Partial<Record<Code | NameOf<Code>, string>>, known?: Record<Field, Picked>): Record<Field, Picked>;
}

/** `columns`: the field's code in records. The name stands beside it. */
export function headCodes<Field extends string, Code extends string>(columns: Readonly<Record<Field, Code>>): HeadCodes<Field, Code> {
  const pairs = Object.entries(columns) as [Field, Code][];
  const nameOf = (code: Code) => `${code.replace(/_CD$/, '')}_NM` as NameOf<Code>;
  const fields = (valueOf: (field: Field, code: Code) => Picked) =>
    Object.fromEntries(pairs.map(([field, code]) => [field, valueOf(field, code)])) as Record<Field, Picked>;
  const empty = fields(() => notPicked);
  const codes = (head: Record<Field, Picked>) =>
    Object.fromEntries(pairs.map(([field, code]) => [code, head[field].cd])) as Record<Code, string>;
  return {
    empty,
    codes,
    row: (head) => ({ ...codes(head), ...Object.fromEntries(pairs.map(([field, code]) => [nameOf(code), head[field].nm])) }) as never,
    read: (record, known = empty) => fields((field, code) => pickedOf(record[code], record[nameOf(code)], known[field])),
  };
}
