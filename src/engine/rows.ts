/**
 * Rows of a grid are records that nobody changes in place: a changed row is a new record of the same key. The key is not
 * a field, so it is never sent; it stays with every copy of the row, also while the server hasn't numbered it yet.
 */
const key = Symbol('row key');

export type Keyed<Row> = Row & { readonly [key]: number };

let lastKey = 0;

export const keyed = <Row extends object>(record: Row): Keyed<Row> => ({ ...record, [key]: ++lastKey });

/** A record that was read again stays the row that it was. */
export const keyedAs = <Row extends object>(row: Keyed<unknown> | undefined, record: Row): Keyed<Row> =>
  row ? { ...record, [key]: row[key] } : keyed(record);

export const keyOf = (row: Keyed<unknown>): number => row[key];

export const sameRow =
  (one: Keyed<unknown>) =>
  (other: Keyed<unknown>): boolean =>
    one[key] === other[key];
