import type { DocumentLine } from './document-kind';

/** Neither an item nor a place on the server. */
export const isBlank = (line: DocumentLine): boolean => !line.ITM_LINE_NO && !line.ITM_CD && !line.ITM_NM;

/** The lines, and behind them exactly one blank line: the first of those that are there already, else a new one. */
export function withBlankLine<Line extends DocumentLine>(lines: readonly Line[], makeBlank: () => Line): readonly Line[] {
  const end = lines.findLastIndex((line) => !isBlank(line)) + 1;
  return lines.length === end + 1 ? lines : [...lines.slice(0, end), lines[end] ?? makeBlank()];
}
