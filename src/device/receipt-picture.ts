/*
 * Draws a receipt as an SVG from the same layout that the printer's data is made from, so rows
 * break and move alike in both. Texts and rules become elements in printer dots, and the view box
 * scales them to the dialog. The promise settles when the dialog closes.
 */
import { openBrowserDialog } from './browser-dialog';
import { cp949 } from './cp949';
import { type PrintElement, type PrintedText, layOut, paper } from './receipt-layout';

const LOOK = `
  svg { display: block; width: min(100% - 16px, 420px); margin: 8px auto; background: #fffef9 }
  text { white-space: pre; font: 22px 'Noto Sans Mono CJK KR', monospace; fill: #222 }
  rect { fill: #222 }
`;

/** Shows the paper that the printer would give out, until the user closes it. */
export function showReceipt(elements: readonly PrintElement[]): Promise<void> {
  const { marks, height } = layOut(elements);
  const margin = paper.column;
  // The box starts 12 dots above and left of the paper and is 384 + 24 = 408 wide; its height ends
  // exactly where the paper does.
  const picture = svg('svg', { viewBox: `${-margin} ${-margin} ${paper.width + 2 * margin} ${height + margin}` });
  for (const mark of marks) {
    if ('text' in mark) picture.append(drawText(mark));
    else picture.append(svg('rect', { x: mark.x, y: mark.y, width: paper.width - mark.x, height: paper.rule }));
  }
  const dialog = openBrowserDialog(picture, LOOK);
  return new Promise((resolve) => dialog.addEventListener('close', () => resolve()));
}

/** Each character stands in its own column, as on paper, whatever the widths of the font. */
function drawText({ y, text, fontWidth, fontHeight }: PrintedText): SVGElement {
  // Counts columns by printer bytes: "가a" gets the places 0 and 24, since the syllable takes two
  // columns of 12.
  let column = 0;
  const places = Array.from(text, (character) => {
    const x = column * paper.column;
    column += cp949(character).length;
    return x;
  });
  // The scale also applies to the places and the baseline, so they are given for normal size: at
  // double height the baseline lies 40 dots below y.
  const row = svg('text', { x: places.join(' '), y: 20, transform: `translate(0 ${y}) scale(${fontWidth} ${fontHeight})` });
  row.textContent = text;
  return row;
}

function svg(name: string, attributes: Record<string, string | number>): SVGElement {
  // Without the namespace the browser would make unknown HTML elements and draw nothing.
  const element = document.createElementNS('http://www.w3.org/2000/svg', name);
  for (const [attribute, value] of Object.entries(attributes)) element.setAttribute(attribute, String(value));
  return element;
}
