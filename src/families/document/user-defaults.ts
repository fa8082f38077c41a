import { EnvSettings } from '../../services/env-settings';
import type { StockDirection } from '../../services/stock-check-service';
import type { Picked } from './head-fields';
import type { TradeSide } from './trade-head';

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

export const userBiz = (): Picked => {
  const { BIZ_CD, BIZ_NM, DEPT_EMP_CD } = EnvSettings.USER_DEFAULT;
  return { ...picked(BIZ_CD, BIZ_NM), DEPT_EMP_CD };
};

export const userFactory = (): Picked => picked(EnvSettings.USER_DEFAULT.FACTORY_CD, EnvSettings.USER_DEFAULT.FACTORY_NM);
export const userIaKind = (): Picked => picked(EnvSettings.USER_DEFAULT.IA_KIND, EnvSettings.USER_DEFAULT.IA_KIND_NM);

export const userProcess = (): Picked => picked(EnvSettings.USER_DEFAULT.PRC_CD, EnvSettings.USER_DEFAULT.PRC_NM);

export const userStorage = (direction: StockDirection): Picked => {
  const user = EnvSettings.USER_DEFAULT;
  return direction === 'OUT' ? picked(user.OUT_STORAGE_CD, user.OUT_STORAGE_NM) : picked(user.IN_STORAGE_CD, user.IN_STORAGE_NM);
};

const picked = (cd = '', nm = ''): Picked => ({ cd, nm });
