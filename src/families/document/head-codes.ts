import { GetDatetimeControlValue } from '../../services/control-helper';
import { type Picked, notPicked, pickedOf } from './head-fields';

/** Fields of a head, each with its column in records. Those that hold a code with its name end in "Info", columns of dates in "_DT". */
type Columns = Readonly<Record<string, string>>;

/** Where the names of the fields aren't known before the page runs, their values can be either. */
type ValueOf<Field> = Field extends `${string}Info` ? Picked : string extends Field ? Picked | string : string;
type HeadOf<Of extends Columns> = { [Field in keyof Of]: ValueOf<Field> };

/** A business unit brings its employee into its documents. */
type Carried<Column> = Column extends 'BIZ_CD' ? Column | 'DEPT_EMP_CD' : Column;
type CodesOf<Of extends Columns> = { [Field in keyof Of as Carried<Of[Field]>]: string };

/** "BIZ_CD" → "BIZ_NM", "IA_KIND" → "IA_KIND_NM" */
type NameOf<Code extends string> = Code extends `${infer Stem}_CD` ? `${Stem}_NM` : `${Code}_NM`;
const nameOf = (code: string): string => `${code.replace(/_CD$/, '')}_NM`;
type RowOf<Of extends Columns> = CodesOf<Of> & { [Field in keyof Of as Field extends `${string}Info` ? NameOf<Of[Field]> : never]: string };

/** How the head of a document stands in records. */
export interface HeadCodes<Of extends Columns> {
  /** For heads that have these fields and others. */
  columns: Of;
  empty: HeadOf<Of>;
  /** As lines carry it to the server. */
  codes(head: HeadOf<Of>): CodesOf<Of>;
  /** As lists show it. */
  row(head: HeadOf<Of>): RowOf<Of>;
  /** As lists take it back. `fixed`: fields that a number locks, so that they stay as they were. */
  changes(head: HeadOf<Of>, fixed: readonly (keyof Of)[]): Partial<RowOf<Of>>;
  /** From a list's row, or from one of the document's lines. `known`: the head so far, since lines don't bring all names. */
  read(record: Partial<RowOf<Of>>, known?: HeadOf<Of>): HeadOf<Of>;
}

/** A field of a head is declared here, once: how it is sent, read and handed back to lists follows. */
export function headCodes<const Of extends Columns>(columns: Of): HeadCodes<Of> {
  const fields = Object.entries(columns);
  const ofEach = (part: (column: string, value: Value) => object) => (head: HeadOf<Columns>) =>
    Object.assign({}, ...fields.map(([field, column]) => part(column, head[field]!)));
  const empty = Object.fromEntries(fields.map(([field]) => [field, field.endsWith('Info') ? notPicked : '']));
  const all: HeadCodes<Columns> = {
    columns,
    empty,
    codes: ofEach(codeIn),
    row: ofEach((column, value) => ({ ...codeIn(column, value), ...nameIn(column, value) })),
    changes: (head, fixed) => headCodes(Object.fromEntries(fields.filter(([field]) => !fixed.includes(field)))).row(head),
    read: (record, known = empty) => Object.fromEntries(fields.map(([field, column]) => [field, valueOf(column, record, known[field]!)])),
  };
  return all as HeadCodes<Of>;
}

type Value = Picked | string;

function codeIn(column: string, value: Value): object {
  if (typeof value !== 'object') return { [column]: column.endsWith('_DT') ? value.replaceAll('-', '') : value };
  return { [column]: value.cd, ...(column === 'BIZ_CD' && { DEPT_EMP_CD: value.DEPT_EMP_CD ?? '' }) };
}

const nameIn = (column: string, value: Value): object => (typeof value === 'object' ? { [nameOf(column)]: value.nm } : {});

function valueOf(column: string, record: Partial<Record<string, string>>, known: Value): Value {
  const code = record[column];
  if (typeof known === 'object') {
    const picked = pickedOf(code, record[nameOf(column)], known);
    return column === 'BIZ_CD' ? { ...picked, DEPT_EMP_CD: record['DEPT_EMP_CD'] ?? known.DEPT_EMP_CD } : picked;
  }
  if (column.endsWith('_DT')) return GetDatetimeControlValue(code || known);
  return code === undefined ? known : (code ?? '');
}
