import type { DocumentLine } from './document-kind';

/** Neither an item nor a place on the server. */
export const isBlank = (line: DocumentLine): boolean => !line.ITM_LINE_NO && !line.ITM_CD && !line.ITM_NM;

/** An editable grid ends with exactly one blank line, a locked one with none. Only blank lines are ever taken away for it. */
export function withBlankLine<Line extends DocumentLine>(lines: readonly Line[], locked: boolean, makeBlank: () => Line): readonly Line[] {
  const end = lines.findLastIndex((line) => !isBlank(line)) + 1;
  if (lines.length === end + (locked ? 0 : 1)) return lines;
  if (locked) return lines.slice(0, end);
  return [...lines.slice(0, end), lines[end] ?? makeBlank()];
}
