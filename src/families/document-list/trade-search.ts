import type { MultiLookupResult } from '../../services/help-dialog-types';
import { all, bizCriterion, custCriterion, defaultBiz, periodCriteria, picCriterion, stateCriterion } from './criteria';
import type { ListDeclaration } from './list-declaration';

/** The criteria under the names that the kind gives its dates and its state. */
export type TradeCriteria<Name extends string> = Record<'bizInfo' | 'custInfo' | 'picInfo', MultiLookupResult> & Record<Name, string>;

interface TradeNames<Name extends string> {
  from: Name;
  to: Name;
  date: string;
  /** One or two. */
  states: readonly { name: Name; field: string; label: string; states: Record<string, string> }[];
}

/** The search for documents with a business partner: unit, state, period, partner and person in charge. Starts with this month. */
export const tradeSearch = <Name extends string>({
  from,
  to,
  date,
  states,
}: TradeNames<Name>): Pick<ListDeclaration<TradeCriteria<Name>, never>, 'open' | 'criteria' | 'params'> => ({
  open: (common) =>
    ({
      bizInfo: defaultBiz(),
      custInfo: all,
      picInfo: all,
      [from]: common.getMonthFirsttDay(),
      [to]: common.getMonthLasttDay(),
      ...Object.fromEntries(states.map(({ name }) => [name, ''])),
    }) as TradeCriteria<Name>,
  // The compiler can't see that the names are fields of the criteria as long as it doesn't know them.
  criteria: [
    [bizCriterion, ...states.map((state) => stateCriterion(state.name, state.label, state.states))],
    periodCriteria(from, to, date),
    [custCriterion, picCriterion],
  ] as unknown as ListDeclaration<TradeCriteria<Name>, never>['criteria'],
  params: (criteria) => ({
    BIZ_CD: criteria.bizInfo.cdlist,
    FR_DT: criteria[from],
    TO_DT: criteria[to],
    CUST_CD: criteria.custInfo.cdlist,
    PIC_CD: criteria.picInfo.cdlist,
    ...Object.fromEntries(states.map(({ field, name }) => [field, criteria[name]])),
    GUBUN: 'HEAD',
  }),
});
