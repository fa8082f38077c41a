/*
 * Hands out the user's own defaults from `EnvSettings.USER_DEFAULT`, each as the code and name
 * that a lookup field holds. The settings are read at each call, so a page that opens later starts
 * with what they hold by then.
 */
import { EnvSettings } from '../../services/env-settings';
import type { StockDirection } from '../../services/stock-check-service';
import type { Picked } from './head-fields';

// What the user works with unless he says otherwise.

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

/**
 * A code or name that is undefined becomes an empty text, so the field starts as not chosen.
 */
export const picked = (cd = '', nm = ''): Picked => ({ cd, nm });
