/*
 * Checks `hasLots` with the company's lot setting switched on, so that the line's flag alone
 * decides.
 */
import { EnvSettings } from '../../services/env-settings';
import { hasLots } from './stock-booking';

it.each([
  ['1', true],
  ['', false],
  [null, false],
  [undefined, false],
])('an item flagged %j has lots: %j', (LOT_YN, expected) => {
  EnvSettings.LOT_YN = '1';
  expect(hasLots({ ITM_CD: 'A', ITM_NM: '', LOT_NO: null, LOT_YN })).toBe(expected);
});
