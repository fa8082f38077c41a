import { EnvSettings } from '../../services/env-settings';
import type { MultiLookupResult } from '../../services/help-dialog-types';
import { placeCriteria } from '../places';
import { all, defaultBiz, periodCriteria, picCriterion, stateCriterion } from './criteria';
import type { CriterionField, ListDeclaration } from './list-declaration';

/** The criteria under the names that the kind gives its dates and, if documents differ in their direction, that one. */
export type StockCriteria<Name extends string> = Record<'bizInfo' | 'storageInfo' | 'lctInfo' | 'pjtInfo' | 'picInfo', MultiLookupResult> &
  Record<Name, string>;

interface StockNames<Name extends string> {
  from: Name;
  to: Name;
  date: string;
  state?: { name: Name; field: string; label: string; states: Parameters<typeof stateCriterion>[2] };
  /** What the places are called. `id`: where a warning frames the business unit. */
  places?: { biz?: string; storage?: string; location?: string; id?: string };
  /** Only where documents have one. */
  project?: Pick<CriterionField<Record<'pjtInfo', MultiLookupResult>>, 'label' | 'setting'>;
}

/** The search for documents that lie in one warehouse: unit, period, warehouse, location and person in charge. Starts with this month. */
export function stockSearch<Name extends string>({
  from,
  to,
  date,
  state,
  places = {},
  project,
}: StockNames<Name>): Pick<ListDeclaration<StockCriteria<Name>, never>, 'open' | 'criteria' | 'params'> {
  const { bizInfo, storageInfo, lctInfo } = placeCriteria({
    bizInfo: { kind: 'biz', label: places.biz ?? '사업장', id: places.id },
    storageInfo: { kind: 'storage', label: places.storage ?? '창고', in: 'bizInfo' },
    lctInfo: { kind: 'location', label: places.location ?? '장소', in: 'storageInfo' },
  });
  const pjtInfo: CriterionField<Record<'pjtInfo', MultiLookupResult>> | undefined = project && {
    ...project,
    ...{ name: 'pjtInfo', control: 'lookup', clearable: true },
    lookup: (controlhelper) => controlhelper.SetPjtDialog(true),
  };
  return {
    open: (common) =>
      ({
        ...{ bizInfo: defaultBiz(), storageInfo: all, lctInfo: all, pjtInfo: all, picInfo: all },
        [from]: common.getMonthFirsttDay(),
        [to]: common.getMonthLasttDay(),
        ...(state && { [state.name]: '' }),
      }) as StockCriteria<Name>,
    // The compiler can't see that the names are fields of the criteria as long as it doesn't know them.
    criteria: [
      state ? [bizInfo, stateCriterion(state.name, state.label, state.states)] : [bizInfo],
      periodCriteria(from, to, date),
      [
        { ...storageInfo, keepsRows: true },
        { ...lctInfo, keepsRows: true, setting: 'LCT_YN' },
      ],
      pjtInfo ? [pjtInfo, picCriterion] : [picCriterion],
    ] as unknown as ListDeclaration<StockCriteria<Name>, never>['criteria'],
    params: (criteria) => ({
      BIZ_CD: criteria.bizInfo.cdlist,
      ...(state && { [state.field]: criteria[state.name] }),
      FR_DT: criteria[from],
      TO_DT: criteria[to],
      STORAGE_CD: criteria.storageInfo.cdlist,
      LCT_CD: criteria.lctInfo.cdlist,
      ...(project && { PJT_CD: criteria.pjtInfo.cdlist }),
      PIC_CD: criteria.picInfo.cdlist,
      IS_LCT_YN: EnvSettings.LCT_YN === '1' ? '1' : '0',
      GUBUN: 'HEAD',
    }),
  };
}
