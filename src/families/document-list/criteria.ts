import type { CommonService } from '../../services/common-service';
import { EnvSettings } from '../../services/env-settings';
import type { MultiLookupResult } from '../../services/help-dialog-types';
import type { Picked } from '../document/head-fields';
import type { FormRow } from '../field-form/form-field';
import type { CriterionField } from './list-declaration';

/** What a kind calls the ends of the period that its lists search for, and the state. */
export type PeriodName = `${'fr' | 'to'}${string}Date`;
export type StateName = `${string}${'St' | 'Sec'}`;

/** At first a list searches for this month, and for any state. */
export const thisMonth = (
  common: CommonService,
  from: PeriodName,
  to: PeriodName,
  states: readonly StateName[],
): Record<PeriodName | StateName, string> => ({
  [from]: common.getMonthFirsttDay(),
  [to]: common.getMonthLasttDay(),
  ...Object.fromEntries(states.map((name) => [name, ''])),
});

export const all: MultiLookupResult = { cdlist: '', nm: '' };

/** The default business unit goes to the server as its bare code; picked ones as a list. */
export const defaultBiz = (): MultiLookupResult => ({
  cdlist: EnvSettings.USER_DEFAULT.BIZ_CD ?? '',
  nm: EnvSettings.USER_DEFAULT.BIZ_NM ?? '',
});

/** Korean particles depend on it. Syllables stand in the code table by their final consonant, 28 to a group. */
export const endsInConsonant = (word: string): boolean => (word.charCodeAt(word.length - 1) - 0xac00) % 28 > 0;

export const missingText = (label: string): string => `${label}${endsInConsonant(label) ? '은' : '는'} 필수 입력 항목입니다.`;

export const bizCriterion: CriterionField<{ bizInfo: MultiLookupResult }> = {
  name: 'bizInfo',
  label: '사업장',
  control: 'lookup',
  required: true,
  missing: '사업장은 필수 입력 항목입니다.',
  lookup: (controlhelper) => controlhelper.SetBizDialog(true),
};

export const custCriterion: CriterionField<{ custInfo: MultiLookupResult }> = {
  name: 'custInfo',
  label: '거래처',
  control: 'lookup',
  clearable: true,
  lookup: (controlhelper) => controlhelper.SetCustDialog(true),
};

const person = { name: 'picInfo', label: '담당자', control: 'lookup', clearable: true } as const;

export const picCriterion: CriterionField<{ picInfo: MultiLookupResult }> = {
  ...person,
  lookup: (controlhelper) => controlhelper.SetPicDialog(true),
};

/** Where only one can be chosen. */
export const onePicCriterion: CriterionField<{ picInfo: Picked }> = { ...person, lookup: (controlhelper) => controlhelper.SetPicDialog() };

/** From and to date, side by side. */
export function periodCriteria<Name extends string>(from: Name, to: Name, label: string): FormRow<CriterionField<Record<Name, string>>> {
  const date = { control: 'date', required: true, missing: missingText(label) } as const;
  return [
    { ...date, name: from, label },
    { ...date, name: to, label: '~' },
  ];
}

/** One state of the documents, or all. */
export const stateCriterion = <Name extends string>(
  name: Name,
  label: string,
  states: Record<string, string> | readonly (readonly [value: string, label: string])[],
): CriterionField<Record<Name, string>> => ({
  name,
  label,
  control: 'choice',
  choices: [
    { value: '', label: '' },
    ...(Array.isArray(states) ? states : Object.entries(states)).map(([value, label]) => ({ value, label })),
  ],
});
