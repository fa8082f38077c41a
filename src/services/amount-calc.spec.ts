/*
 * Checks rounding and the VAT split against tables of worked cases. `convertNumber` gets scale and
 * type as arguments, while `numberFormatter` and `vatCalc` read the shared `EnvSettings` when
 * called, so those tests assign their settings first. Nothing is restored afterwards.
 */
import { AmountCalc, NumberKind } from './amount-calc';
import { EnvSettings } from './env-settings';

describe('AmountCalc', () => {
  // Types 1 and 2 go down and up the number line, not towards or away from zero: -1.25 becomes
  // -1.3 and -1.2. Type 3 takes a half upwards. 1.005 gives 1, since its binary value times 100
  // lies just below 100.5.
  it.each([
    // value, scale, round type, result
    [2.345, 2, '1', 2.34],
    [2.345, 2, '2', 2.35],
    [2.345, 2, '3', 2.35],
    [-1.25, 1, '1', -1.3],
    [-1.25, 1, '2', -1.2],
    [-1.25, 1, '3', -1.2],
    [1.005, 2, '3', 1],
    ['12.5', 0, '3', 13],
    ['', 0, '3', 0],
    // No company setting, an unknown one, a scale out of range: unrounded.
    [2.345, 2, '', 2.345],
    [2.345, 2, '4', 2.345],
    [2.345, 7, '3', 2.345],
    // Already short enough: neither a hundredth less nor one more.
    [0.29, 2, '1', 0.29],
    [1.1, 2, '2', 1.1],
    [-0.29, 2, '2', -0.29],
  ])('rounds %j to %i decimals by type %j', (value, scale, roundType, result) => {
    expect(AmountCalc.convertNumber(value, scale, roundType)).toBe(result);
  });

  it('rounds each kind of number by its own settings', () => {
    Object.assign(EnvSettings, { QTY_SCALE: 0, UC_SCALE: 1, AMT_VAT_SCALE: 2, AMT_SCALE: 3 });
    // VAT and AMT_KOR share one setting, hence 1.24 for both; the empty type leaves AMT unrounded
    // despite its scale of 3.
    Object.assign(EnvSettings, { QTY_ROUND_TYPE: '3', UC_ROUND_TYPE: '1', AMT_VAT_ROUND_TYPE: '2', AMT_ROUND_TYPE: '' });
    const rounded = (value: unknown) =>
      Object.fromEntries(Object.entries(NumberKind).map(([name, kind]) => [name, AmountCalc.numberFormatter(value, kind)]));

    expect(rounded('1.23456')).toEqual({ QTY: 1, UC: 1.2, VAT: 1.24, AMT_KOR: 1.24, AMT: 1.23456 });
    expect(rounded('abc')).toEqual({ QTY: 0, UC: 0, VAT: 0, AMT_KOR: 0, AMT: 0 });
  });

  const wholeWon = { AMT_SCALE: 0, AMT_ROUND_TYPE: '3', AMT_VAT_SCALE: 0, AMT_VAT_ROUND_TYPE: '1' };
  const raisedVat = { ...wholeWon, AMT_VAT_ROUND_TYPE: '2' };
  const cents = { ...wholeWon, AMT_SCALE: 2 };

  // On top, 12345 gives 1234.5, cut to 1234, and a sum of 13579. Included, 12345 - 12345 / 1.1 is
  // about 1122.27, cut to 1122, which leaves 11223. For 33000 the binary difference lies a trace
  // above 3000, and raising it must not give 3001.
  it.each([
    // settings, amount, VAT type, included, input, AMT, AMT_KOR, VAT, AMT_SUM
    [wholeWon, 12345, '1', '0', undefined, '12345', '12345', '1234', '13579'],
    [wholeWon, 11000, '1', '1', undefined, '10000', '10000', '1000', '11000'],
    [wholeWon, 11000, '1', '1', NumberKind.AMT, '11000', '11000', '1100', '12100'],
    [wholeWon, 12345, '1', '1', undefined, '11223', '11223', '1122', '12345'],
    [wholeWon, 12345, '1', '', NumberKind.UC, '11223', '11223', '1122', '12345'],
    [wholeWon, 12345, '3', '0', undefined, '12345', '12345', null, '12345'],
    [wholeWon, 0, '1', '0', undefined, null, null, null, null],
    [wholeWon, -12345, '1', '0', undefined, '-12345', '-12345', '-1235', '-13580'],
    [raisedVat, 33000, '1', '1', undefined, '30000', '30000', '3000', '33000'],
    [cents, '12345', '1', '0', undefined, '12345.00', '12345', '1234', '13579'],
  ])(
    '%j: splits %j of VAT type %j, included %j, entered as %j',
    (settings, amount, vatType, included, input, AMT, AMT_KOR, VAT, AMT_SUM) => {
      Object.assign(EnvSettings, settings);
      expect(AmountCalc.vatCalc(amount, vatType, included, input)).toEqual({ AMT, AMT_KOR, VAT, AMT_SUM });
    },
  );
});
