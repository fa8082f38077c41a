import { type Criterion, type CriterionRows, periodCriteria, picCriterion } from '../../families/document-list/criteria';
import { placeCriteria } from '../../families/places';
import { EnvSettings } from '../../services/env-settings';
import type { MultiLookupResult } from '../../services/help-dialog-types';

interface WorkSearch {
  from: string;
  to: string;
  date: string;
  state: Criterion;
  /** Whether the work of one process is looked for, at first in the user's own factory. Else factory and process only narrow it. */
  ofProcess: boolean;
}

/** The search for what was made or is to be: unit, state, period, place and person in charge. Starts with this month. */
export function workSearch({ from, to, date, state, ofProcess }: WorkSearch): CriterionRows {
  const { bizInfo, factoryInfo, prcInfo, wksInfo } = placeCriteria({
    bizInfo: { kind: 'biz', label: '사업장' },
    factoryInfo: { kind: 'factory', label: '공장', in: 'bizInfo', required: ofProcess },
    prcInfo: { kind: 'process', label: '공정', in: 'factoryInfo', required: ofProcess },
    wksInfo: { kind: 'station', label: '작업장', in: 'prcInfo' },
  });
  const station = { ...wksInfo, setting: 'WKS_YN', settingField: 'IS_WKS_YN' } as const;
  return [
    [bizInfo, state],
    periodCriteria(from, to, date),
    [ofProcess ? { ...factoryInfo, start: usualFactory } : narrowing(factoryInfo)],
    ofProcess ? [prcInfo, station] : [narrowing(prcInfo), narrowing(station)],
    [picCriterion],
  ];
}

function usualFactory(): MultiLookupResult {
  const { FACTORY_CD = '', FACTORY_NM = '' } = EnvSettings.USER_DEFAULT;
  return { cdlist: FACTORY_CD, nm: FACTORY_NM };
}

/** Counts from the next search on, and can be taken away alone. */
const narrowing = (criterion: Criterion): Criterion => ({ ...criterion, keepsRows: true, clearedAlone: true });
