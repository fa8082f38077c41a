import type { CommonService } from '../../services/common-service';
import { EnvSettings } from '../../services/env-settings';
import { placeCriteria } from '../places';
import { type CriterionRows, ofHead, periodCriteria, picCriterion, requestOf, startOf } from './criteria';

it('sends all that a search goes by, however it was chosen, and nothing as an empty text', () => {
  Object.assign(EnvSettings, { LCT_YN: '1', USER_DEFAULT: { BIZ_CD: '10', BIZ_NM: '본사' } });
  const { bizInfo, lctInfo } = placeCriteria({
    bizInfo: { kind: 'biz', label: '사업장' },
    lctInfo: { kind: 'location', label: '장소', in: 'bizInfo' },
  });
  const rows: CriterionRows = [
    [bizInfo, { name: 'state', label: '상태', control: 'shown', start: () => '진행' }],
    periodCriteria('frDate', 'toDate', '일자'),
    [{ ...lctInfo, setting: 'LCT_YN', settingField: 'IS_LCT_YN' }, picCriterion],
    [{ ...ofHead({ custInfo: { cd: 'C7', nm: '한빛' } }, 'custInfo'), label: '거래처', field: 'CUST_CD', control: 'shown' }],
  ];
  const month = { getMonthFirsttDay: () => '2026-12-01', getMonthLasttDay: () => '2026-12-31' };
  const criteria = { ...startOf(rows, month as CommonService), picInfo: { cdlist: '3|5|', nm: '김하나 외 1건' } };
  expect(requestOf(rows, criteria)).toEqual({
    BIZ_CD: '10',
    FR_DT: '2026-12-01',
    TO_DT: '2026-12-31',
    LCT_CD: '',
    IS_LCT_YN: '1',
    PIC_CD: '3|5|',
    CUST_CD: 'C7',
  });
});
