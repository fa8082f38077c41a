/*
 * Plays entries through the keypads' `write` functions and checks the sum and amount they leave in
 * the line. The keypads' `accepts` is not asked, so no stock check takes part.
 */
import { EnvSettings } from '../../services/env-settings';
import { type CostedLine, costColumns, emptyCostedLine } from './count-columns';

const columns = costColumns<object, CostedLine>({ sum: '이동수량', goals: {} });

/** Enters one number after the other, as on the calculator. */
const enter = (...entries: [field: keyof CostedLine, entered: number][]): CostedLine =>
  entries.reduce<CostedLine>((line, [field, entered]) => {
    const { keypad } = columns.find((column) => column.field === field)!;
    // `write` returns only the fields that change; merged into the line, they are what the next
    // entry builds on.
    return { ...line, ...keypad!.write(line, entered, {}) };
  }, emptyCostedLine);

describe('counted goods with a price', () => {
  beforeEach(() => {
    Object.assign(EnvSettings, { QTY_SCALE: 0, QTY_ROUND_TYPE: '1', UC_SCALE: 1, UC_ROUND_TYPE: '3' });
  });

  // The order of entry matters: 12.5 times 3 is 37.5, which becomes 37 when the quantity comes
  // last and stays 37.5 when the price does. A typed 40 replaces it.
  it.each([
    [
      [
        ['UC', 30],
        ['CPT_QTY', 5],
        ['CCS_QTY', 2],
        ['DFT_QTY', 1],
      ],
      8,
      240,
    ],
    [
      [
        ['CPT_QTY', 5],
        ['CCS_QTY', 2],
        ['DFT_QTY', 1],
        ['UC', 45],
      ],
      8,
      360,
    ],
    [
      [
        ['CPT_QTY', 0.1],
        ['CCS_QTY', 0.2],
      ],
      0.3,
      0,
    ],
    // An amount is rounded as the number is that it follows from.
    [
      [
        ['UC', 12.5],
        ['CPT_QTY', 3],
      ],
      3,
      37,
    ],
    [
      [
        ['CPT_QTY', 3],
        ['UC', 12.5],
      ],
      3,
      37.5,
    ],
    [
      [
        ['CPT_QTY', 3],
        ['UC', 12.5],
        ['AMT', 40],
      ],
      3,
      40,
    ],
  ] as [[keyof CostedLine, number][], number, number][])('%j: sum %d, amount %d', (entries, sum, amount) => {
    const { QTY_SUM, AMT } = enter(...entries);
    expect([QTY_SUM, AMT]).toEqual([sum, amount]);
  });
});
