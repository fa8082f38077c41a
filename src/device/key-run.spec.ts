/*
 * Replays written key sequences through a run and checks which of them count as a scan, and with
 * what text.
 */
import { KeyRun } from './key-run';

describe('a run of keys', () => {
  it.each([
    // what came, after how many milliseconds
    ['a scanner', '8 2 8 2 0 2 \n 2', '880'],
    ['a scanner with an Enter before', '\n 0 8 2 8 2 0 2 \n 2', '880'],
    ['a scanner whose input method inserts all at once', '8801 0 \n 12', '8801'],
    ['a scanner on a device that was drawing', '8 2 8 2 0 250 1 2 4 2 7 2 0 2 \n 2', '8801470'],
    ['a scanner after a person', '3 0 \n 110 8 400 8 2 0 2 \n 2', '880'],
    ['a person', '1 0 2 110 0 90 \n 120', undefined],
    ['a person in a hurry', '1 0 2 60 0 70 \n 60', undefined],
    ['two thumbs at once', '5 0 \n 30', undefined],
  ])('%s', (_, keys, code) => {
    const run = new KeyRun();
    let time = 1000;
    // Pauses add up to the time of each key. A stall of 250 stays below the patience of 300, and
    // 262 ms for eight keys is still under 7 * 50 = 350.
    for (const [, text, pause] of keys.matchAll(/(\S+|\n) (\d+) ?/g)) run.add(text!, (time += Number(pause)), 300);
    expect(run.isScan() ? run.text : undefined).toBe(code);
  });
});
