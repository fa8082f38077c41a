/*
 * Runs both quantity checks against a fake server whose answer is fixed, and looks at the verdict
 * and at the message passed to refuse. They differ over a reply without a row: a saved line may
 * then take the quantity, while a line to be taken from counts as gone.
 */
import { EnvSettings } from '../../services/env-settings';
import type { Outcome, Reply } from '../../services/reply';
import { tooLate } from '../../engine/entries';
import { quantityCheck, remainderAllows, storedQuantityAllows } from './quantity-checks';

const answered = (errorcode: string, ...result: Record<string, unknown>[]): Outcome<Reply> => ({
  reply: { errorcode, errorMsg: '서버 메시지', result },
});

describe('storedQuantityAllows', () => {
  it.each([
    // the server's answer, whether the line may take 5, what the user reads
    ['as much as is left', answered('', { LEFT: 5 }), true, []],
    ['more than is left', answered('', { LEFT: '4.5' }), false, ['잔량 부족']],
    ['a line that it knows nothing of', answered(''), true, []],
    ['no check at all', answered('ERR_99'), false, ['서버 메시지']],
    ['no answer', { failure: '응답 없음' }, false, ['응답 없음']],
  ] as const)('%s', async (_case, outcome, allowed, expected) => {
    // With any other value the check returns true without asking the server, and the refusing
    // cases would fail.
    EnvSettings.QTY_RED_CHECK_YN = '1';
    const read: string[] = [];
    const check = quantityCheck({ path: 'check', reply: ['LEFT'], rules: [[({ LEFT }, entered) => entered > LEFT, '잔량 부족']] });
    const page = { head: () => ({}), dbhelper: { checkStatus: async () => outcome }, refuse: (message: string) => read.push(message) };
    const accepts = storedQuantityAllows(check, () => ({}));
    // A line number other than 0 marks the line as saved; without one the fake server would never
    // be asked.
    expect(await accepts(page as never, { ITM_LINE_NO: 1, ITM_CD: 'A', ITM_NM: '' }, 5)).toBe(allowed);
    expect(read).toEqual(expected);
  });
});

it('tells that a line to be taken from is gone', async () => {
  EnvSettings.QTY_RED_CHECK_YN = '1';
  const refuse = vi.fn();
  // With a single name in left nothing is deducted, and the empty message is never told, because
  // no row reaches the rule.
  const accepts = remainderAllows({ path: 'check', key: () => ({}), left: ['LEFT'], message: '' });
  expect(await accepts({ dbhelper: { checkStatus: async () => answered('') }, refuse } as never, {}, 5)).toBe(false);
  expect(refuse).toHaveBeenCalledWith(tooLate);
});
