import { cp949 } from './cp949';

/** What a receipt is made of, from top to bottom. All measures are dots of the printer. */
export type PrintElement =
  | { type: 'page'; height: number }
  /** Begins a new row. */
  | { type: 'text'; text: string; fontWidth?: number; fontHeight?: number }
  /** Free space. */
  | { type: 'dot'; n: number }
  /** A rule across the paper, so far from its top. */
  | { type: 'line'; x: number; y: number };

/** In dots, eight to a millimetre. */
export const paper = { width: 384, column: 12, row: 30, rule: 2 };

export interface PrintedText {
  y: number;
  text: string;
  fontWidth: number;
  fontHeight: number;
}

export interface PrintedRule {
  y: number;
  x: number;
}

/**
 * Puts every row and rule in its place, for the printer and for the picture alike. A long text takes more rows; what comes
 * after it moves down, rules with a fixed place included.
 */
export function layOut(elements: readonly PrintElement[]): { marks: (PrintedText | PrintedRule)[]; height: number } {
  const marks: (PrintedText | PrintedRule)[] = [];
  let pageHeight = 0;
  let y = 0;
  let movedDown = 0;
  for (const element of elements) {
    if (element.type === 'page') pageHeight = element.height;
    else if (element.type === 'dot') y += element.n;
    else if (element.type === 'line') {
      y = Math.max(y, element.y + movedDown);
      movedDown = y - element.y;
      marks.push({ y, x: element.x });
      y += paper.rule;
    } else {
      const { fontWidth = 1, fontHeight = 1 } = element;
      for (const text of rowsOf(element.text, paper.width / paper.column / fontWidth)) {
        marks.push({ y, text, fontWidth, fontHeight });
        y += rowHeight(fontHeight);
      }
    }
  }
  return { marks, height: Math.max(y, pageHeight + movedDown) };
}

/** Characters are 24 dots high; only those of normal height have free space below. */
export const rowHeight = (fontHeight: number): number => Math.max(paper.row, 24 * fontHeight);

function rowsOf(text: string, columns: number): string[] {
  const rows = text.replace(/\n$/, '').split('\n');
  return rows.flatMap((row) => {
    const broken = [''];
    let free = columns;
    for (const character of row) {
      const bytes = cp949(character);
      if (bytes.length > free) {
        broken.push('');
        free = columns;
      }
      broken[broken.length - 1] += bytes.length > 1 ? character : bytes;
      free -= bytes.length;
    }
    return broken;
  });
}
