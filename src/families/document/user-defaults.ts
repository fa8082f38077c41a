import { EnvSettings } from '../../services/env-settings';
import type { StockDirection } from '../../services/stock-check-service';
import type { Picked, PickedBiz } from './head-fields';

/** What the user works with unless he says otherwise: business unit, customer and price type of sales documents. */
export function salesDefaults(): { bizInfo: PickedBiz; custInfo: Picked; ucInfo: Picked } {
  const { BIZ_CD, BIZ_NM, DEPT_EMP_CD, SALES_CUST_CD, SALES_CUST_NM, SALES_UC_TYPE, SALES_UC_TYPE_NM } = EnvSettings.USER_DEFAULT;
  return {
    bizInfo: { ...picked(BIZ_CD, BIZ_NM), DEPT_EMP_CD },
    custInfo: picked(SALES_CUST_CD, SALES_CUST_NM),
    ucInfo: picked(SALES_UC_TYPE, SALES_UC_TYPE_NM),
  };
}

export const userStorage = (direction: StockDirection): Picked => {
  const user = EnvSettings.USER_DEFAULT;
  return direction === 'OUT' ? picked(user.OUT_STORAGE_CD, user.OUT_STORAGE_NM) : picked(user.IN_STORAGE_CD, user.IN_STORAGE_NM);
};

const picked = (cd = '', nm = ''): Picked => ({ cd, nm });
