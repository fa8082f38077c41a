/*
 * Covers no row, one row and several: the codes each end in "|", and the name counts the rows
 * besides the first.
 */
import { multiLookupResult } from './multi-lookup-result';

it.each([
  [[], { cdlist: '', nm: '' }],
  [['A01'], { cdlist: 'A01|', nm: 'A01 상점' }],
  [['A01', 'B02', 'C03'], { cdlist: 'A01|B02|C03|', nm: 'A01 상점 외 2건' }],
])('makes one text each of the codes and the names of %j', (codes, result) => {
  expect(multiLookupResult(codes.map((cd) => ({ cd, nm: `${cd} 상점` })))).toEqual(result);
});
