/*
 * Folds the chosen rows into one text of codes and one short name for display.
 */
import { listOf } from '../../../services/code-list';
import type { LookupRow, MultiLookupResult } from '../../../services/help-dialog-types';

export function multiLookupResult(rows: readonly LookupRow[]): MultiLookupResult {
  const [first, ...others] = rows;
  // The count leaves out the first row: three rows give "외 2건". No rows give two empty texts.
  return { cdlist: listOf(rows.map(({ cd }) => cd)), nm: others.length ? `${first!.nm} 외 ${others.length}건` : (first?.nm ?? '') };
}
