import type { LookupRow, MultiLookupResult } from '../../../services/help-dialog-types';

export function multiLookupResult(rows: readonly LookupRow[]): MultiLookupResult {
  const [first, ...others] = rows;
  return { cdlist: rows.map(({ cd }) => `${cd}|`).join(''), nm: others.length ? `${first!.nm} 외 ${others.length}건` : (first?.nm ?? '') };
}
