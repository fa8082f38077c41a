import {
  type PeriodName,
  type StateName,
  all,
  defaultBiz,
  periodCriteria,
  picCriterion,
  stateCriterion,
  thisMonth,
} from '../../families/document-list/criteria';
import type { ListDeclaration } from '../../families/document-list/list-declaration';
import { placeCriteria } from '../../families/places';
import { EnvSettings } from '../../services/env-settings';
import type { MultiLookupResult } from '../../services/help-dialog-types';

type Place = 'bizInfo' | 'factoryInfo' | 'prcInfo' | 'wksInfo';
type WorkCriteria = Record<Place | 'picInfo', MultiLookupResult> & Record<PeriodName | StateName, string>;

interface WorkSearch {
  from: PeriodName;
  to: PeriodName;
  date: string;
  state: { name: StateName; field: string; label: string; states: Record<string, string> };
  /** Whether the work of one process is looked for, at first in the user's own factory. Else factory and process only narrow it. */
  ofProcess: boolean;
}

/** The search for what was made or is to be: unit, state, period, place and person in charge. Starts with this month. */
export function workSearch({
  from,
  to,
  date,
  state,
  ofProcess,
}: WorkSearch): Pick<ListDeclaration<WorkCriteria, never>, 'open' | 'criteria' | 'params'> {
  const places = placeCriteria({
    bizInfo: { kind: 'biz', label: '사업장' },
    factoryInfo: { kind: 'factory', label: '공장', in: 'bizInfo', required: ofProcess },
    prcInfo: { kind: 'process', label: '공정', in: 'factoryInfo', required: ofProcess },
    wksInfo: { kind: 'station', label: '작업장', in: 'prcInfo' },
  });
  const usualFactory = ({ FACTORY_CD = '', FACTORY_NM = '' } = EnvSettings.USER_DEFAULT): MultiLookupResult => ({
    cdlist: FACTORY_CD,
    nm: FACTORY_NM,
  });
  return {
    open: (common) => ({
      bizInfo: defaultBiz(),
      factoryInfo: ofProcess ? usualFactory() : all,
      prcInfo: all,
      wksInfo: all,
      picInfo: all,
      ...thisMonth(common, from, to, [state.name]),
    }),
    criteria: [
      [places.bizInfo, stateCriterion(state.name, state.label, state.states)],
      periodCriteria(from, to, date),
      [ofProcess ? places.factoryInfo : narrowing(places.factoryInfo)],
      [
        ofProcess ? places.prcInfo : narrowing(places.prcInfo),
        { ...(ofProcess ? places.wksInfo : narrowing(places.wksInfo)), setting: 'WKS_YN' },
      ],
      [picCriterion],
    ],
    params: (criteria) => ({
      BIZ_CD: criteria.bizInfo.cdlist,
      FR_DT: criteria[from],
      TO_DT: criteria[to],
      FACTORY_CD: criteria.factoryInfo.cdlist,
      PRC_CD: criteria.prcInfo.cdlist,
      WKS_CD: criteria.wksInfo.cdlist,
      PIC_CD: criteria.picInfo.cdlist,
      [state.field]: criteria[state.name],
      IS_WKS_YN: EnvSettings.WKS_YN === '1' ? '1' : '0',
    }),
  };
}

/** Counts from the next search on, and can be taken away alone. */
const narrowing = <Field extends object>(field: Field) => ({ ...field, keepsRows: true, clearedAlone: true });
