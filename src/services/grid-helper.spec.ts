import { EnvSettings } from './env-settings';
import { amtFormatter, amtKorFormatter, dateFormatter, numberFormatter, qtyFormatter, ucFormatter } from './grid-helper';

describe('what a grid shows', () => {
  beforeEach(() => {
    Object.assign(EnvSettings, { QTY_SCALE: 2, UC_SCALE: 1, AMT_SCALE: 0, AMT_VAT_SCALE: 0 });
    Object.assign(EnvSettings, { QTY_ROUND_TYPE: '3', UC_ROUND_TYPE: '1', AMT_ROUND_TYPE: '2', AMT_VAT_ROUND_TYPE: '3' });
  });

  it.each([
    [qtyFormatter, 1234567.891, '1,234,567.89'],
    [qtyFormatter, '12', '12.00'],
    [qtyFormatter, -1234.5, '-1,234.50'],
    [ucFormatter, 999.99, '999.9'],
    [amtFormatter, 12344.1, '12,345'],
    [amtKorFormatter, -1234567, '-1,234,567'],
    // Nothing to read where there is nothing.
    [qtyFormatter, 0, ''],
    [qtyFormatter, '', ''],
    [qtyFormatter, null, ''],
    [qtyFormatter, undefined, ''],
    [qtyFormatter, 'abc', ''],
    // Outside the company's settings.
    [numberFormatter, '01234.5678', '1,234.5678'],
    [numberFormatter, 0, '0'],
    [dateFormatter, '20240105', '2024-01-05'],
    [dateFormatter, '2024-01-05', '2024-01-05'],
    [dateFormatter, '20241305', ''],
    [dateFormatter, '20240230', ''],
    [dateFormatter, null, ''],
  ])('%o of %j is %j', (format, value, text) => {
    expect(format(value)).toBe(text);
  });
});
