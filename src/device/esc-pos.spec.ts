/*
 * Checks the printer's data byte by byte: sizes and feeds, the breaking of long rows, and control
 * characters inside a text.
 */
import { escPos } from './esc-pos';

/** A picture 384 dots wide and two high. */
const RULE = `\x1dv0\0\x30\0\x02\0${'\xff'.repeat(96)}`;

describe('escPos', () => {
  it('writes Hangul, sizes, feeds and rules in the language of the printer', () => {
    const data = escPos([
      { type: 'page', height: 100 },
      { type: 'text', text: '가a', fontWidth: 2, fontHeight: 2 },
      { type: 'line', x: 0, y: 60 },
    ]);
    // Double height takes 48 dots, so 12 (\x0c) are fed to reach 60; the rule ends at 62, and 38
    // (\x26) complete the page of 100.
    expect(data).toBe(`\x1b@\x1c&\x1b3\x1e\x1d!\x11\xb0\xa1a\n\x1bJ\x0c${RULE}\x1bJ\x26`);
  });

  it('breaks a long text between two syllables and moves the rest of the receipt down', () => {
    const data = escPos([
      { type: 'page', height: 62 },
      { type: 'text', text: `a${'가'.repeat(16)}\n` },
      { type: 'line', x: 0, y: 30 },
    ]);
    const [first, second, rest] = data.slice(data.indexOf('a')).split('\n');
    // Of 32 columns "a" and 15 syllables fill 31; the next syllable needs two.
    expect([first, second]).toEqual([`a${'\xb0\xa1'.repeat(15)}`, '\x1d!\0\xb0\xa1']);
    expect(rest).toBe(`${RULE}\x1bJ\x1e`);
  });

  it('lets no text give the printer orders', () => {
    expect(escPos([{ type: 'text', text: '\x1b@\x1d🧂' }]).endsWith('\x1d!\0 @ ?\n')).toBe(true);
  });
});
