/*
 * Pins down which characters lotCharacters keeps and which it cuts from the end of a text.
 */
import { lotCharacters } from './lot-characters';

describe('lotCharacters', () => {
  it('keeps what lot numbers are made of', () => {
    expect(lotCharacters('LOT-2024/01_a!@#$%&*()=+:;,.')).toBe('LOT-2024/01_a!@#$%&*()=+:;,.');
  });

  it('takes anything else away from the end', () => {
    const others = [...' ~"\'`^<>\\?[]{|}\n가ㄱé１'];
    // Collects the characters that were wrongly kept, so a failure names them. Full-width digits
    // and Hangul belong to those cut.
    expect(others.filter((other) => lotCharacters(`AB${other}`) !== 'AB')).toEqual([]);
  });
});
