import type { Outcome, Reply } from '../services/reply';
import { PostingRun, sendInOrder } from './posting-run';
import { perhapsSaved } from './reply-table';

type Answer = Outcome<Reply>;

const accepted = (number?: string): Answer => ({ reply: { errorcode: '', errorMsg: '', result: number ? [{ NO: number }] : [] } });
const refused = (errorcode: string): Answer => ({ reply: { errorcode, errorMsg: '서버 메시지', result: [] } });
const lost: Answer = { failure: '응답 없음' };
const unsent: Answer = { failure: '연결 없음', unsent: true };

/** A server that gives each row the next of these answers, and a user who agrees to everything. */
function open(answers: Answer[], { mayPost = true, agrees = true, endsWithLast = false } = {}) {
  const sent: string[] = [];
  const told: string[] = [];
  const run = new PostingRun<string>({
    path: 'save',
    number: 'NO',
    record: (row, number, isLast) => ({ row: isLast && endsWithLast ? `${row}!` : row, number }),
    endsWithLast,
    nameOf: (row) => row,
    question: '처리?',
    done: '완료',
    refusals: { ERR_01: '마감' },
    mayPost: async () => mayPost,
    server: {
      save: async <Row>(_path: string, record: object) => {
        const { row, number } = record as Record<string, string>;
        sent.push(row + number);
        return answers.shift() as Outcome<Reply<Row>>;
      },
    },
    user: {
      loadType: { SELECT: '', PROCESS: '' },
      show: async (message) => void told.push(message),
      comfirmAlert: async () => agrees,
      showLoading: () => undefined,
      closeLoading: () => undefined,
    },
    pause: async () => undefined,
  });
  return { run, sent, told };
}

describe('PostingRun', () => {
  it.each([
    // answers, what was sent under which number, what must not be sent again, what the user reads
    ['all accepted', [accepted('S1'), accepted(), accepted()], ['A', 'BS1', 'CS1'], 'ABC', '완료'],
    ['the middle one refused', [accepted('S1'), refused('ERR_01'), accepted()], ['A', 'BS1', 'CS1'], 'AC', '마감'],
    ['the last one refused', [accepted('S1'), accepted(), refused('ERR_99')], ['A', 'BS1', 'CS1'], 'AB', '서버 메시지'],
    ['two refused alike', [accepted('S1'), refused('ERR_01'), refused('ERR_01')], ['A', 'BS1', 'CS1'], 'A', '마감'],
    ['the first one refused', [refused('ERR_01')], ['A'], '', '마감'],
    ['no number', [accepted()], ['A'], '', '채번 오류 입니다.'],
    ['the first reply lost', [lost], ['A'], 'A', `응답 없음<br>${perhapsSaved}<br>A`],
    ['a later reply lost', [accepted('S1'), lost, accepted()], ['A', 'BS1', 'CS1'], 'ABC', `응답 없음<br>${perhapsSaved}<br>B`],
    ['the network gone', [accepted('S1'), unsent, unsent], ['A', 'BS1', 'CS1'], 'A', '연결 없음'],
  ])('%s', async (_case, answers, expectedSent, spent, message) => {
    const { run, sent, told } = open(answers);
    const posted = await run.post(['A', 'B', 'C']);
    expect(sent).toEqual(expectedSent);
    expect(posted!.spent.join('')).toBe(spent);
    expect(told).toEqual([message]);
  });

  it('sends the rest under the number that it has', async () => {
    const { run, sent, told } = open([accepted('S1'), refused('ERR_01'), accepted(), accepted()]);
    const { number } = (await run.post(['A', 'B', 'C']))!;
    await run.post(['B'], number);
    expect(sent).toEqual(['A', 'BS1', 'CS1', 'BS1']);
    expect(told).toEqual(['마감', '완료']);
  });

  it.each([false, true])('makes a new document when the one that it has takes nothing more (one by one: %s)', async (endsWithLast) => {
    const { run, sent } = open([accepted('S1'), refused('ERR_01'), unsent, refused('ERR_99'), accepted('S2')], { endsWithLast });
    let number = '';
    for (const rows of ['AB', 'B', 'B', 'B']) number = (await run.post([...rows], number))!.number;
    expect(sent.map((row) => row.replace('!', ''))).toEqual(['A', 'BS1', 'BS1', 'BS1', 'B']);
  });

  it('sends no last row before all others are taken', async () => {
    const { run, sent, told } = open([accepted('S1'), refused('ERR_01'), accepted(), accepted()], { endsWithLast: true });
    const { number, spent, refused: codes } = (await run.post(['A', 'B', 'C']))!;
    expect([spent, [...codes]]).toEqual([['A'], ['ERR_01']]);
    await run.post(['B', 'C'], number);
    expect(sent).toEqual(['A', 'BS1', 'BS1', 'C!S1']);
    expect(told).toEqual(['마감', '완료']);
  });

  it('starts no second run while one is under way', async () => {
    const { run, sent } = open([accepted('S1'), accepted(), accepted('S2')]);
    const [first, second] = await Promise.all([run.post(['A', 'B']), run.post(['A', 'B'])]);
    expect([first?.number, second]).toEqual(['S1', undefined]);
    await run.post(['C']);
    expect(sent).toEqual(['A', 'BS1', 'C']);
  });

  it.each([{ agrees: false }, { mayPost: false }])('sends nothing with %o', async (answer) => {
    const { run, sent, told } = open([], answer);
    expect(await run.post(['A'])).toBeUndefined();
    expect([sent, told]).toEqual([[], []]);
  });
});

describe('sendInOrder', () => {
  /** Each row waits for its answer until the test gives it. */
  function start(rows: string[], isOpen?: () => boolean) {
    const answers = new Map<string, () => void>();
    let number = '';
    let pauses = 0;
    const done = sendInOrder(rows, {
      isNumbered: () => number !== '',
      isOpen,
      send: (row) => new Promise<void>((answer) => answers.set(row, answer)),
      pause: async () => void pauses++,
    });
    const reply = async (row: string) => {
      number = 'S1';
      answers.get(row)!();
      await new Promise((resolve) => setTimeout(resolve));
    };
    return { done, reply, sent: () => [...answers.keys()].join(''), pauses: () => pauses };
  }

  it('waits for the first reply, then only between the rows, and for a slow server', async () => {
    const { done, reply, sent, pauses } = start([...'ABCDEFG']);
    expect(sent()).toBe('A');
    await reply('A');
    expect([sent(), pauses()]).toEqual(['ABCDE', 4]);
    await reply('C');
    expect(sent()).toBe('ABCDEF');
    for (const row of 'BDEFG') await reply(row);
    await done;
  });

  it('stops when the document is gone', async () => {
    let isOpen = true;
    const { done, reply, sent } = start([...'ABC'], () => isOpen);
    isOpen = false;
    await reply('A');
    await done;
    expect(sent()).toBe('A');
  });
});
