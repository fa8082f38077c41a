import type { EnvSettings } from '../../services/env-settings';
import type { MultiLookupResult } from '../../services/help-dialog-types';
import type { CriterionField } from './list-declaration';

export const all: MultiLookupResult = { cdlist: '', nm: '' };

/** The default business unit goes to the server as its bare code; picked ones as a list. */
export const defaultBiz = ({ USER_DEFAULT }: typeof EnvSettings): MultiLookupResult => ({
  cdlist: USER_DEFAULT.BIZ_CD ?? '',
  nm: USER_DEFAULT.BIZ_NM ?? '',
});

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

export const picCriterion: CriterionField<{ picInfo: MultiLookupResult }> = {
  name: 'picInfo',
  label: '담당자',
  control: 'lookup',
  clearable: true,
  lookup: (controlhelper) => controlhelper.SetPicDialog(true),
};
