import { GetDatetimeControlValue } from '../../services/control-helper';
import { type Picked, notPicked, pickedOf } from './head-fields';

/** "BIZ_CD" → "BIZ_NM", "IA_KIND" → "IA_KIND_NM" */
type NameOf<Code extends string> = Code extends `${infer Stem}_CD` ? `${Stem}_NM` : `${Code}_NM`;

/** Fields of a head that hold a code with its name, or a text, and how they stand in records. */
export interface HeadCodes<Field extends string, Code extends string, Text extends string, Column extends string> {
  empty: Record<Field, Picked> & Record<Text, string>;
  /** As lines carry them to the server. */
  codes(head: Record<Field, Picked> & Record<Text, string>): Record<Code | Column, string>;
  /** As lists show them. */
  row(head: Record<Field, Picked> & Record<Text, string>): Record<Code | NameOf<Code> | Column, string>;
  /** From a list's row, or from one of the document's lines. `known`: the head so far, since lines don't bring all names. */
  read(
    record: Partial<Record<Code | NameOf<Code> | Column, string>>,
    known?: Record<Field, Picked> & Record<Text, string>,
  ): Record<Field, Picked> & Record<Text, string>;
}

/** `columns`: the field's code in records; the name stands beside it. `texts`: the same for plain texts. Those in "_DT" are dates. */
export function headCodes<Field extends string, Code extends string, Text extends string = never, Column extends string = never>(
  columns: Readonly<Record<Field, Code>>,
  texts = {} as Readonly<Record<Text, Column>>,
): HeadCodes<Field, Code, Text, Column> {
  type Head = Record<Field, Picked> & Record<Text, string>;
  const pairs = Object.entries(columns) as [Field, Code][];
  const textPairs = Object.entries(texts) as [Text, Column][];
  const nameOf = (code: Code) => `${code.replace(/_CD$/, '')}_NM` as NameOf<Code>;
  const isDate = (column: Column): boolean => column.endsWith('_DT');
  const fields = (valueOf: (field: Field, code: Code) => Picked, textOf: (field: Text, column: Column) => string) =>
    Object.fromEntries([
      ...pairs.map(([field, code]) => [field, valueOf(field, code)]),
      ...textPairs.map(([field, column]) => [field, textOf(field, column)]),
    ]) as Head;
  const empty = fields(
    () => notPicked,
    () => '',
  );
  const codes = (head: Head) =>
    Object.fromEntries([
      ...pairs.map(([field, code]) => [code, head[field].cd]),
      ...textPairs.map(([field, column]) => [column, isDate(column) ? head[field].replaceAll('-', '') : head[field]]),
    ]) as Record<Code | Column, string>;
  return {
    empty,
    codes,
    row: (head) => ({ ...codes(head), ...Object.fromEntries(pairs.map(([field, code]) => [nameOf(code), head[field].nm])) }) as never,
    read: (record, known = empty) =>
      fields(
        (field, code) => pickedOf(record[code], record[nameOf(code)], known[field]),
        (field, column) => (isDate(column) ? GetDatetimeControlValue(record[column] ?? known[field]) : (record[column] ?? known[field])),
      ),
  };
}
