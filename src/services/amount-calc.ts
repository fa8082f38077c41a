import { EnvSettings } from './env-settings';

/** What a number stands for, and with it the company settings that round it. The values travel between pages. */
export const NumberKind = { QTY: 0, UC: 1, VAT: 2, AMT_KOR: 3, AMT: 4 } as const;
export type NumberKind = (typeof NumberKind)[keyof typeof NumberKind];

/** The amounts of a line as texts with the company's decimals; null for an amount of zero. */
export interface VatAmounts {
  AMT: string | null;
  AMT_KOR: string | null;
  VAT: string | null;
  AMT_SUM: string | null;
}

const SETTING_OF = {
  [NumberKind.QTY]: 'QTY',
  [NumberKind.UC]: 'UC',
  [NumberKind.VAT]: 'AMT_VAT',
  [NumberKind.AMT_KOR]: 'AMT_VAT',
  [NumberKind.AMT]: 'AMT',
} as const;
const ROUNDING: Record<string, (value: number) => number> = { '1': Math.floor, '2': Math.ceil, '3': Math.round };
const MAX_SCALE = 6;
const TAXABLE = '1';
const VAT_ON_TOP = '0';

/** The one place that rounds quantities, prices and amounts, by the company's settings at the moment of the call. */
export const AmountCalc = {
  /** Round type "1" cuts down, "2" raises, "3" rounds to the nearest. Any other leaves the value as it is. */
  convertNumber(value: unknown, scale: number, roundType: string): number {
    const number = Number(value);
    const round = ROUNDING[roundType];
    if (!round || !(scale >= 0 && scale <= MAX_SCALE)) return number;
    const factor = 10 ** scale;
    return round(withoutNoise(number * factor)) / factor;
  },

  /** What doesn't read as a number counts as 0. */
  numberFormatter(value: unknown, kind: NumberKind): number {
    const setting = SETTING_OF[kind];
    return AmountCalc.convertNumber(Number(value) || 0, EnvSettings[`${setting}_SCALE`], EnvSettings[`${setting}_ROUND_TYPE`]);
  },

  /** `inputKind` is what the user has just entered: a typed supply amount always gets its VAT on top. */
  vatCalc(amount: unknown, vatType: string, vatIncludeSt: string, inputKind: NumberKind = NumberKind.QTY): VatAmounts {
    const supply = AmountCalc.numberFormatter(amount, NumberKind.AMT);
    const inWon = AmountCalc.numberFormatter(supply, NumberKind.AMT_KOR);

    if (vatType !== TAXABLE) return asTexts(supply, inWon, 0, inWon);

    if (inputKind === NumberKind.AMT || vatIncludeSt === VAT_ON_TOP) {
      const vat = AmountCalc.numberFormatter(0.1 * inWon, NumberKind.VAT);
      return asTexts(supply, inWon, vat, inWon + vat);
    }

    const vat = AmountCalc.numberFormatter(inWon - inWon / 1.1, NumberKind.VAT);
    return asTexts(AmountCalc.numberFormatter(supply - vat, NumberKind.AMT), inWon - vat, vat, inWon);
  },
};

/** Without the traces of binary fractions, which make 0.1 + 0.2 more than 0.3. */
export const exact = (quantity: number): number => Number(quantity.toFixed(6));

/** 0.29 × 100 is 28.999999999999996 in binary: cutting that down would lose a hundredth, and raising 1.1 would add one. */
function withoutNoise(value: number): number {
  const whole = Math.round(value);
  return Math.abs(value - whole) <= Math.abs(value) * 1e-14 ? whole : value;
}

function asTexts(supply: number, inWon: number, vat: number, sum: number): VatAmounts {
  const text = (value: number, scale: number): string | null => (value === 0 ? null : value.toFixed(scale));
  const { AMT_SCALE, AMT_VAT_SCALE } = EnvSettings;
  return {
    AMT: text(supply, AMT_SCALE),
    AMT_KOR: text(inWon, AMT_VAT_SCALE),
    VAT: text(vat, AMT_VAT_SCALE),
    AMT_SUM: text(sum, AMT_VAT_SCALE),
  };
}

/** What doesn't read as a number counts as 0. */
export const numberOf = (value: unknown): number => Number(value) || 0;
