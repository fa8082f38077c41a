/*
 * Checks the text side of the keypads without any component: which keys are taken, what a text is
 * worth, what is confirmed and how a number is written back. Key sequences are replayed through
 * press, one after another, as a dialog would do it.
 */
import { confirmed, digitsOf, evaluate, press } from './expression';

const typed = (...keys: string[]): string => keys.reduce(press, '');

describe('keypad expression', () => {
  it.each([
    // keys, text
    ['1 2 * 3 + 4', '12*3+4'],
    ['0 0', '0'],
    ['0 00', '0'],
    ['00', '0'],
    ['1 0 0 00', '10000'],
    ['5 + 0 0', '5+0'],
    ['5 + 00', '5+'],
    ['5 + - * /', '5+'],
    ['. 5', '0.5'],
    ['5 + .', '5+'],
    ['1 . 5 .', '1.5'],
    ['1 . 5 + 2 .', '1.5+2.'],
    ['5 . +', '5.'],
    ['5 . *', '5.*'],
    ['- 5', '-5'],
    ['* 5', '*5'],
  ])('takes the keys %s as %s', (keys, text) => {
    // Keys are separated by spaces, so "00" is a single key and "0 0" is two.
    expect(typed(...keys.split(' '))).toBe(text);
  });

  it.each([
    ['12*3+4', 40],
    ['2+3*4-10/5/2', 13],
    ['-5+2', -3],
    ['5.*.5', 2.5],
    ['07', 7],
    ['0.1+0.2', 0.3],
    ['*5', undefined],
    ['.', undefined],
    ['5/0', undefined],
    ['0/0', undefined],
  ])('evaluates %s to %s', (expression, value) => {
    // toBe allows no tolerance: 0.1+0.2 must come out as exactly 0.3, which it does only after
    // rounding to 15 digits.
    expect(evaluate(expression)).toBe(value);
  });

  it('confirms what stands before a last operator, and nothing as 0', () => {
    expect([confirmed('7+'), confirmed(''), confirmed('-'), confirmed('5/0')]).toEqual([7, 0, 0, undefined]);
  });

  it('writes numbers so that they can be typed on', () => {
    // String() would write the last two with an exponent, and a digit typed behind that would
    // change its meaning.
    expect([3.33, -5, 1e-7, 1e21].map(digitsOf)).toEqual(['3.33', '-5', '0.0000001', '1000000000000000000000']);
  });
});
