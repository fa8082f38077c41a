import type { CommonService } from '../../services/common-service';
import type { ControlHelper } from '../../services/control-helper';
import { EnvSettings } from '../../services/env-settings';
import type { LookupRow, MultiLookupResult } from '../../services/help-dialog-types';
import type { Picked } from '../document/head-fields';
import type { FormField, FormRow } from '../field-form/form-field';

/** One thing that a search goes by. Its form, what it starts with and what it sends all follow from the list of its criteria. */
export interface Criterion<Field extends string = string> extends FormField<Criteria> {
  /** What the server calls it. Absent: it is only shown. */
  field?: Field;
  /** Absent: nothing is chosen at first. */
  start?(common: CommonService): unknown;
  lookup?(controlhelper: ControlHelper, criteria: Criteria): Promise<MultiLookupResult | LookupRow | undefined>;
  /** Must be filled before the lookup opens. */
  needs?: readonly { field: string; message: string }[];
  /** Said when the search lacks this field. */
  missing?: string;
  /** Another value leaves the rows that were found. */
  keepsRows?: boolean;
  /** What else changes with another value. */
  follow?(): Criteria;
  /** Nothing does when the value is only taken away. */
  clearedAlone?: boolean;
  /** Under which name the server is told whether the company uses the field's `setting`. */
  settingField?: 'IS_LCT_YN' | 'IS_WKS_YN';
}

/** What is chosen, by the names of the criteria. */
export type Criteria = Readonly<Record<string, unknown>>;

export type CriterionRows<Field extends string = string> = readonly FormRow<Criterion<Field>>[];

export const startOf = (rows: CriterionRows, common: CommonService): Criteria =>
  Object.fromEntries(rows.flat().map(({ name, start }) => [name, start?.(common)]));

export const requestOf = (rows: CriterionRows, criteria: Criteria): Record<string, string> =>
  Object.fromEntries(
    rows
      .flat()
      .flatMap(({ name, field, setting, settingField }) => [
        ...(field ? [[field, sentOf(criteria[name])]] : []),
        ...(settingField ? [[settingField, EnvSettings[setting!] === '1' ? '1' : '0']] : []),
      ]),
  );

/** Several codes, one, or a text. */
export function sentOf(value: unknown): string {
  const { cd, cdlist } = Object(value) as Partial<Picked & MultiLookupResult>;
  return cdlist ?? cd ?? String(value ?? '');
}

/** The default business unit goes to the server as its bare code; picked ones as a list. */
export const defaultBiz = (): MultiLookupResult => ({
  cdlist: EnvSettings.USER_DEFAULT.BIZ_CD ?? '',
  nm: EnvSettings.USER_DEFAULT.BIZ_NM ?? '',
});

/** Korean particles depend on it. Syllables stand in the code table by their final consonant, 28 to a group. */
export const endsInConsonant = (word: string): boolean => (word.charCodeAt(word.length - 1) - 0xac00) % 28 > 0;

export const missingText = (label: string): string => `${label}${endsInConsonant(label) ? '은' : '는'} 필수 입력 항목입니다.`;

/** Narrows the search to whatever is picked in a lookup. */
export const lookupCriterion = <Field extends string>(
  name: string,
  label: string,
  field: Field,
  lookup: Criterion['lookup'],
): Criterion<Field> => ({ name, label, field, control: 'lookup', clearable: true, lookup });

export const bizCriterion: Criterion = {
  name: 'bizInfo',
  label: '사업장',
  field: 'BIZ_CD',
  start: defaultBiz,
  control: 'lookup',
  required: true,
  missing: missingText('사업장'),
  lookup: (controlhelper) => controlhelper.SetBizDialog(true),
};

export const custCriterion = lookupCriterion('custInfo', '거래처', 'CUST_CD', (controlhelper) => controlhelper.SetCustDialog(true));
export const picCriterion = lookupCriterion('picInfo', '담당자', 'PIC_CD', (controlhelper) => controlhelper.SetPicDialog(true));

/** A criterion that starts with what a document's head holds under the same name. */
export const ofHead = <Head>(head: Head, name: keyof Head & string) => ({ name, start: () => head[name] });

/** Where only one can be chosen. */
export const onePicCriterion = (head: { picInfo: Picked }): Criterion => ({
  ...picCriterion,
  ...ofHead(head, 'picInfo'),
  lookup: (controlhelper) => controlhelper.SetPicDialog(),
});

/** From and to date, side by side. At first this month. */
export function periodCriteria(from: string, to: string, label: string): FormRow<Criterion> {
  const date = { control: 'date', required: true, missing: missingText(label) } as const;
  return [
    { ...date, name: from, label, field: 'FR_DT', start: (common) => common.getMonthFirsttDay() },
    { ...date, name: to, label: '~', field: 'TO_DT', start: (common) => common.getMonthLasttDay() },
  ];
}

/** One state of the documents, or all. */
export const stateCriterion = <Field extends string>(
  name: string,
  label: string,
  field: Field,
  states: Record<string, string> | readonly (readonly [value: string, label: string])[],
): Criterion<Field> => ({
  name,
  label,
  field,
  control: 'choice',
  choices: [
    { value: '', label: '' },
    ...(Array.isArray(states) ? states : Object.entries(states)).map(([value, label]) => ({ value, label })),
  ],
});
