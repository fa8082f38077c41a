/** A field as a page declares it. `Values` keeps its name honest. */
export interface FormField<Values> {
  name: keyof Values & string;
  label: string;
  /** shown: never changed by hand; lookup: a code and name, picked; date: picked; choice: one of a few; text: typed. */
  control: 'shown' | 'lookup' | 'date' | 'choice' | 'text';
  /** Element id, by which a warning finds the field. Absent: see `idOf`. */
  id?: string;
  required?: boolean | ((values: Values) => boolean);
  /** A button empties the field while it holds something. */
  clearable?: boolean;
  choices?: readonly FormChoice[];
  /** Whether the field's button or input can't be used now. */
  locked?: (values: Values) => boolean;
  /** The company's setting without which the field is never used. */
  setting?: 'LCT_YN' | 'WKS_YN' | 'PJT_YN' | 'INV_MOVE_YN';
  /** Whether the field looks locked, where that differs. */
  greyed?: (values: Values) => boolean;
}

interface FormChoice {
  value: string;
  label: string;
}

/** Fields side by side; a lone one takes the whole width, and of three the first takes half. */
export type FormRow<Field> = readonly [Field] | readonly [Field, Field] | readonly [Field, Field, Field];

export interface FieldChange<Values> {
  field: FormField<Values>;
  value: string;
}

/** "bizInfo" → "bizCtrl" */
export const idOf = <Values>({ id, name }: FormField<Values>): string => id ?? `${name.replace(/Info$/, '')}Ctrl`;

/** What a field shows: its value is a text, or a code with its name. */
export const textOf = (value: unknown): string => String((typeof value === 'object' ? (value as { nm?: string } | null)?.nm : value) ?? '');

/** What tells two values of a field apart. A list of one code is that code, and some have a name alone. */
export function codeOf(value: unknown): string {
  const { cd, cdlist, nm } = Object(value) as { cd?: string; cdlist?: string; nm?: string };
  return String((cdlist?.replace(/\|$/, '') ?? cd ?? value) || nm || '');
}

export const isRequired = <Values>({ required }: FormField<Values>, values: Values): boolean =>
  typeof required === 'function' ? required(values) : !!required;

/** Whether a field shows nothing: its value is a text, or a code with its name. */
export const isEmpty = (value: unknown): boolean => !((value as { nm?: string } | undefined)?.nm ?? value);

/** Whether nothing is chosen in it, though an old name may still be shown. */
export const isMissing = (value: unknown): boolean => isEmpty(value) || (value as { cd?: string }).cd === '';
