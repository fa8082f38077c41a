import { cp949 } from './cp949';
import { type PrintElement, type PrintedText, layOut, paper, rowHeight } from './receipt-layout';

/** Forget earlier settings; two bytes are one Hangul syllable; the height of a row. */
const START = `\x1b@\x1c&\x1b3${String.fromCharCode(paper.row)}`;

/** The receipt in the language of the printer, one character for each byte. */
export function escPos(elements: readonly PrintElement[]): string {
  const { marks, height } = layOut(elements);
  let data = START;
  let y = 0;
  for (const mark of marks) {
    data += feed(mark.y - y) + ('text' in mark ? printText(mark) : printRule(mark.x));
    y = mark.y + ('text' in mark ? rowHeight(mark.fontHeight) : paper.rule);
  }
  return data + feed(height - y);
}

function printText({ text, fontWidth, fontHeight }: PrintedText): string {
  const size = String.fromCharCode(((fontWidth - 1) << 4) | (fontHeight - 1));
  return `\x1d!${size}${Array.from(text, cp949).join('')}\n`;
}

/** There is no order for a rule: it goes as a picture, eight dots to a byte. */
function printRule(x: number): string {
  const row = '\0'.repeat(x / 8) + '\xff'.repeat((paper.width - x) / 8);
  return `\x1dv0\0${String.fromCharCode(row.length, 0, paper.rule, 0)}${row.repeat(paper.rule)}`;
}

function feed(dots: number): string {
  return '\x1bJ\xff'.repeat(dots / 255) + (dots % 255 ? `\x1bJ${String.fromCharCode(dots % 255)}` : '');
}
