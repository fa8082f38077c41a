import type { MultiLookupResult } from '../../services/help-dialog-types';
import {
  type PeriodName,
  type StateName,
  all,
  bizCriterion,
  custCriterion,
  defaultBiz,
  periodCriteria,
  picCriterion,
  stateCriterion,
  thisMonth,
} from './criteria';
import type { ListDeclaration } from './list-declaration';

/** The criteria under the names that the kind gives its dates and its state. */
export type TradeCriteria = Record<'bizInfo' | 'custInfo' | 'picInfo', MultiLookupResult> & Record<PeriodName | StateName, string>;

interface TradeNames {
  from: PeriodName;
  to: PeriodName;
  date: string;
  /** One or two. */
  states: readonly { name: StateName; field: string; label: string; states: Record<string, string> }[];
}

/** The search for documents with a business partner: unit, state, period, partner and person in charge. Starts with this month. */
export const tradeSearch = ({
  from,
  to,
  date,
  states,
}: TradeNames): Pick<ListDeclaration<TradeCriteria, never>, 'open' | 'criteria' | 'params'> => {
  const [state, further] = states.map(({ name, label, states }) => stateCriterion(name, label, states));
  return {
    open: (common) => ({
      bizInfo: defaultBiz(),
      custInfo: all,
      picInfo: all,
      ...thisMonth(
        common,
        from,
        to,
        states.map(({ name }) => name),
      ),
    }),
    criteria: [
      further ? [bizCriterion, state!, further] : [bizCriterion, state!],
      periodCriteria(from, to, date),
      [custCriterion, picCriterion],
    ],
    params: (criteria) => ({
      BIZ_CD: criteria.bizInfo.cdlist,
      FR_DT: criteria[from],
      TO_DT: criteria[to],
      CUST_CD: criteria.custInfo.cdlist,
      PIC_CD: criteria.picInfo.cdlist,
      ...Object.fromEntries(states.map(({ field, name }) => [field, criteria[name]])),
      GUBUN: 'HEAD',
    }),
  };
};
