import { EnvSettings } from '../../services/env-settings';
import type { Picked } from '../document/head-fields';
import { picked, userBiz } from '../document/user-defaults';
import type { TradeSide } from './trade-fields';

/** What the user works with unless he says otherwise: business unit, partner and price type of one side's documents. */
export function tradeDefaults(side: TradeSide): { bizInfo: Picked; custInfo: Picked; ucInfo: Picked } {
  const user = EnvSettings.USER_DEFAULT;
  return {
    bizInfo: userBiz(),
    ...(side === 'sales'
      ? { custInfo: picked(user.SALES_CUST_CD, user.SALES_CUST_NM), ucInfo: picked(user.SALES_UC_TYPE, user.SALES_UC_TYPE_NM) }
      : { custInfo: picked(user.PUR_CUST_CD, user.PUR_CUST_NM), ucInfo: picked(user.PUR_UC_TYPE, user.PUR_UC_TYPE_NM) }),
  };
}
