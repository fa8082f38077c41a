import type { Outcome, Reply } from '../services/reply';
import { type QuantityCheck, quantityAllowed } from './quantity-check';

const answered = (errorcode: string, ...result: Record<string, unknown>[]): Outcome<Reply> => ({
  reply: { errorcode, errorMsg: '서버 메시지', result },
});

describe('quantityAllowed', () => {
  it.each([
    // the server's answer, what counts without rows, whether the line may take 5, what the user reads
    ['as much as is left', answered('', { LEFT: 5 }), 'refuse', true, []],
    ['more than is left', answered('', { LEFT: '4.5' }), 'accept', false, ['잔량 부족']],
    ['a line that it knows nothing of', answered(''), 'accept', true, []],
    ['one that it should know', answered(''), 'refuse', false, []],
    ['no check at all', answered('ERR_99'), 'accept', false, ['서버 메시지']],
    ['no answer', { failure: '응답 없음' }, 'accept', false, ['응답 없음']],
  ] as const)('%s', async (_case, outcome, withoutRows, allowed, expected) => {
    const told: string[] = [];
    const rules: QuantityCheck['rules'] = [[({ quantity }, entered) => entered > quantity('LEFT'), '잔량 부족']];
    const server = { checkStatus: async () => outcome } as never;
    expect(await quantityAllowed({ path: 'check', rules, withoutRows }, 5, {}, server, (message) => told.push(message))).toBe(allowed);
    expect(told).toEqual(expected);
  });
});
