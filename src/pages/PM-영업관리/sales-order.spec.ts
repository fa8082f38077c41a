/*
 * Checks how reading the lines of a sales order changes the closing state of its head.
 */
import { salesOrder } from './sales-order';

describe('a sales order whose lines are read', () => {
  const { headOf, emptyHead, newLine } = salesOrder.kind;

  it.each([
    // before, of the lines, afterwards
    ['0', '1', { soClsSt: '1', soClsStNm: '마감' }],
    ['1', '0', {}],
  ])('can have been closed meanwhile, but is not open again: %s, then %s', (before, ofLines, change) => {
    const { soClsSt, soClsStNm } = headOf({ ...newLine(), SO_CLS_ST: ofLines }, { ...emptyHead, soClsSt: before });
    // toEqual ignores undefined properties, so {} means that headOf returned neither field.
    expect({ soClsSt, soClsStNm }).toEqual(change);
  });
});
