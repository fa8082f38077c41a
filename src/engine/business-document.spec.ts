import type { Outcome, Reply } from '../services/reply';
import { BusinessDocument } from './business-document';
import type { DocumentKind, DocumentLine } from './document-kind';

interface Head {
  no: string;
  state: string;
  cust: string;
  memo: string;
  storage: string;
}

interface Line extends DocumentLine {
  QTY: number;
  SO_NO?: string;
  DETAIL_STATUS?: string;
  HEAD_STATUS?: string;
}

type Sent = Line & { CUST?: string; MEMO?: string };

const kind: DocumentKind<Head, Line> = {
  number: { head: 'no', field: 'SO_NO' },
  numbered: { state: '미마감' },
  memo: 'memo',
  paths: { save: 'save', select: 'select', deleteCheck: 'check', delete: 'delete' },
  emptyHead: { no: '', state: '', cust: '', memo: '', storage: 'W1' },
  headCopy: ({ cust, memo }) => ({ CUST: cust, MEMO: memo }) as Partial<Line>,
  newLine: () => ({ ITM_CD: '', ITM_NM: '', QTY: 0 }),
  locked: (head) => head.state === '마감',
  headComplete: (head) => head.cust !== '',
  lineComplete: (line) => line.ITM_NM !== '',
  replies: {
    line: {
      ERR_01: { text: '채번', then: 'clearItem' },
      ERR_02: { text: '마감', then: { lock: { state: '마감' } } },
      ERR_03: { text: '삭제', then: 'gone' },
      ERR_04: { text: '라인 삭제', then: 'removeLine' },
      ERR_05: { text: '거래중지', then: 'reload', unnumbered: { undo: 'cust' } },
    },
    head: {},
    barcode: { ERR_01: { text: '채번', then: 'none' } },
    deleteCheck: {},
  },
};

/** A server whose replies the test gives by hand, in the order it likes. */
function open(head: Partial<Head> = {}) {
  const requests: { sent: Sent; answer: (outcome: Outcome<Reply<Partial<Line>>>) => void }[] = [];
  const stored: Line[] = [];
  const told: string[] = [];
  let resets = 0;
  const document = new BusinessDocument<Head, Line>(
    kind,
    { ...kind.emptyHead, cust: 'A', ...head },
    {
      server: {
        save: (_path: string, sent: object) => new Promise((answer) => requests.push({ sent: sent as Sent, answer: answer as never })),
        checkStatus: () => Promise.reject(new Error('not used')),
        find: <Row>() => Promise.resolve(structuredClone(stored) as Row[]),
      },
      user: {
        loadType: { SELECT: '', PROCESS: '' },
        show: async (message) => void told.push(message),
        comfirmAlert: async () => true,
        showLoading: () => undefined,
        closeLoading: () => undefined,
      },
      lineDefaults: ['storage'],
      added: () => undefined,
      reset: () => void resets++,
    },
  );
  const reply = async (index: number, errorcode: string, row: Partial<Line> = {}) => {
    requests[index].answer({ reply: { errorcode, errorMsg: '서버 메시지', result: [row] } });
    await settle();
  };
  const fail = async (index: number) => {
    requests[index].answer({ failure: '응답 없음' });
    await settle();
  };
  /** As the user does it: an item goes into the blank line at the end. */
  const pick = (item: string) => {
    const blank = document.lines().at(-1)!;
    document.changeLine(blank, { ITM_CD: item, ITM_NM: item });
    document.saveLine(blank);
    return blank;
  };
  const items = () => document.lines().map((line) => `${line.ITM_NM}:${line.ITM_LINE_NO ?? ''}`);
  return { document, requests, stored, told, reply, fail, pick, items, resets: () => resets };
}

const settle = () => new Promise((resolve) => setTimeout(resolve));

describe('BusinessDocument', () => {
  it('makes one document of a hurried entry and sends each line in its newest state', async () => {
    const { document, requests, reply, pick, items } = open();
    const first = pick('볼트');
    document.changeLine(first, { QTY: 5 });
    document.saveLine(first);
    document.changeLine(first, { QTY: 7 });
    document.saveLine(first);
    pick('너트');
    expect(requests).toHaveLength(1);
    expect(requests[0].sent).toMatchObject({ SO_NO: '', DETAIL_STATUS: 'I', HEAD_STATUS: 'R', CUST: 'A' });

    await reply(0, '', { SO_NO: 'S1', ITM_LINE_NO: 1 });
    expect(requests.slice(1).map(({ sent }) => [sent.ITM_NM, sent.QTY, sent.SO_NO, sent.DETAIL_STATUS, sent.ITM_LINE_NO])).toEqual([
      ['볼트', 7, 'S1', 'U', 1],
      ['너트', 0, 'S1', 'I', undefined],
    ]);
    await reply(2, '', { SO_NO: 'S1', ITM_LINE_NO: 2 });
    expect(items()).toEqual(['볼트:1', '너트:2', ':']);
    expect(document.head()).toMatchObject({ no: 'S1', state: '미마감' });
  });

  it('lets the next line create the document when the first was refused', async () => {
    const { requests, reply, pick, items } = open();
    pick('볼트');
    pick('너트');
    await reply(0, 'ERR_01');
    expect(requests[1].sent).toMatchObject({ ITM_NM: '너트', SO_NO: '', DETAIL_STATUS: 'I' });
    await reply(1, '', { SO_NO: 'S1', ITM_LINE_NO: 1 });
    expect(items()).toEqual([':', '너트:1', ':']);
  });

  it('sends a change of the head with a copy of the first line, which stays an ordinary line', async () => {
    const { document, requests, reply, pick } = open();
    const first = pick('볼트');
    document.changeHead({ cust: 'B', memo: '급함' });
    document.saveHead();
    await reply(0, '', { SO_NO: 'S1', ITM_LINE_NO: 1 });
    expect(requests[1].sent).toMatchObject({ DETAIL_STATUS: 'R', HEAD_STATUS: 'U', CUST: 'B', MEMO: '급함', SO_NO: 'S1' });
    await reply(1, '');
    document.saveLine(first);
    expect(requests[2].sent).toMatchObject({ DETAIL_STATUS: 'U', HEAD_STATUS: 'R' });
  });

  it('sends no head without a number: it goes with the first line', async () => {
    const { document, requests, pick } = open();
    document.changeHead({ memo: '급함' });
    document.saveHead();
    expect(requests).toHaveLength(0);
    pick('볼트');
    expect(requests[0].sent.MEMO).toBe('급함');
  });

  it('puts a refused head back, but for its remark, which is sent again, and for what only new lines take', async () => {
    const { document, told, reply } = open({ no: 'S1' });
    document.changeHead({ cust: 'B', memo: '급함', storage: 'W2' });
    document.saveHead();
    await reply(0, 'ERR_99');
    expect(told).toEqual(['서버 메시지']);
    expect(document.head()).toMatchObject({ cust: 'A', memo: '급함', storage: 'W2' });
    expect(document.headDiffers('memo')).toBe(true);
  });

  it('takes back only what the server refuses in the head of a new document, and the item that was to begin it', async () => {
    const { document, reply, pick, items } = open();
    document.changeHead({ cust: 'B', memo: '급함' });
    pick('볼트');
    await reply(0, 'ERR_05');
    expect(document.head()).toMatchObject({ cust: 'A', memo: '급함' });
    expect(items()).toEqual([':']);
  });

  it('tells once that somebody else has closed the document, and shows it as the server holds it', async () => {
    const { document, stored, told, reply, pick, items } = open({ no: 'S1' });
    pick('볼트');
    pick('너트');
    stored.push({ ITM_CD: 'X', ITM_NM: '와셔', ITM_LINE_NO: 1, QTY: 1 });
    await reply(0, 'ERR_02');
    await reply(1, 'ERR_02');
    expect(told).toEqual(['마감']);
    expect(document.locked()).toBe(true);
    expect(items()).toEqual(['와셔:1']);
  });

  it('reads the lines only after every save has been answered, so that none is missing or entered twice', async () => {
    const { document, requests, stored, reply, fail, pick, items } = open({ no: 'S1' });
    ['볼트', '너트', '와셔', '나사', '못'].forEach(pick);
    document.changeHead({ cust: 'B', memo: '급함' });
    document.saveHead();
    await fail(0);
    await reply(2, 'ERR_04');
    await reply(3, 'ERR_04');
    stored.push({ ITM_CD: 'N', ITM_NM: '너트', ITM_LINE_NO: 1, QTY: 0 });
    await reply(1, '', { ITM_LINE_NO: 1 });
    expect(items()).toEqual(['너트:1', ':']);
    // The remark is still on the screen, so it has yet to be saved.
    expect(requests.slice(4).map(({ sent }) => [sent.ITM_NM, sent.DETAIL_STATUS, sent.CUST, sent.MEMO])).toEqual([
      ['너트', 'R', 'A', '급함'],
    ]);
  });

  it('warns that a new document may exist when the reply to its first save is lost', async () => {
    const { told, fail, pick, items } = open();
    pick('볼트');
    pick('너트');
    await fail(0);
    expect(told).toEqual([expect.stringMatching(/^응답 없음<br>저장되었을 수 있습니다/)]);
    expect(items()).toEqual([':']);
  });

  it('prices anew what is still on its way into the grid, and lets no older head arrive last', async () => {
    const { document, requests, reply, pick } = open({ no: 'S1' });
    pick('볼트');
    await reply(0, '', { ITM_LINE_NO: 1 });
    void document.enterLine({ ITM_CD: 'N', ITM_NM: '너트', QTY: 1 });
    await settle();
    document.changeHead({ cust: 'B' });
    document.reprice(({ QTY }) => ({ QTY: QTY + 10 }));
    document.changeHead({ cust: 'C' });
    document.saveHead();
    await reply(1, '', { ITM_LINE_NO: 2 });
    await reply(2, '');
    await reply(3, '');
    expect(requests.slice(1).map(({ sent }) => [sent.ITM_NM, sent.QTY, sent.CUST, `${sent.DETAIL_STATUS}${sent.HEAD_STATUS}`])).toEqual([
      ['너트', 1, 'A', 'IR'],
      ['볼트', 10, 'B', 'UU'],
      ['너트', 11, 'C', 'UU'],
      ['볼트', 10, 'C', 'RU'],
    ]);
  });

  it('shows the old prices again when the head that changed them may not have been saved', async () => {
    const { document, stored, told, reply, fail, pick, items } = open({ no: 'S1' });
    pick('볼트');
    await reply(0, '', { ITM_LINE_NO: 1 });
    stored.push({ ITM_CD: 'B', ITM_NM: '볼트(5)', ITM_LINE_NO: 1, QTY: 5 });
    document.changeHead({ cust: 'B' });
    document.reprice(() => ({ QTY: 10 }));
    await fail(1);
    expect(told).toEqual([expect.stringMatching(/^응답 없음<br>저장되었을 수 있습니다/)]);
    expect([document.head().cust, items()]).toEqual(['A', ['볼트(5):1', ':']]);
  });

  it('takes away only the line that was refused', async () => {
    const { reply, pick, items } = open({ no: 'S1' });
    pick('볼트');
    pick('너트');
    await reply(0, '', { ITM_LINE_NO: 1 });
    await reply(1, 'ERR_04');
    expect(items()).toEqual(['볼트:1', ':']);
  });

  it('brings entering lines into the grid when the server has taken them, before the blank line', async () => {
    const { document, requests, stored, reply, items, resets } = open();
    const entered = [
      document.enterLine({ ITM_CD: 'B', ITM_NM: '볼트', QTY: 1 }),
      document.enterLine({ ITM_CD: 'N', ITM_NM: '너트', QTY: 1 }),
    ];
    await settle();
    expect([requests.length, items()]).toEqual([1, [':']]);
    await reply(0, '', { SO_NO: 'S1', ITM_LINE_NO: 1 });
    expect(items()).toEqual(['볼트:1', ':']);

    // Whatever is wrong with the second, the page must not look as if there were no document.
    stored.push({ ITM_CD: 'B', ITM_NM: '볼트', ITM_LINE_NO: 1, QTY: 1 });
    await reply(1, 'ERR_99');
    expect(await Promise.all(entered)).toEqual([true, false]);
    expect([resets(), document.number(), items()]).toEqual([0, 'S1', ['볼트:1', ':']]);
  });

  it('lets others enter after a line that was refused alone', async () => {
    const { document, told, reply, items } = open({ no: 'S1' });
    const entered = document.enterLine({ ITM_CD: 'B', ITM_NM: '볼트', QTY: 1 });
    await settle();
    await reply(0, 'ERR_01');
    expect([await entered, told, items()]).toEqual([true, ['채번'], [':']]);
  });

  it('leaves an existing document that is gone to be read, locked', async () => {
    const { document, reply, pick, items, resets } = open({ no: 'S1' });
    pick('볼트');
    pick('너트');
    await reply(1, 'ERR_03');
    await reply(0, '', { SO_NO: 'S1', ITM_LINE_NO: 1 });
    expect([resets(), document.number(), document.locked(), items()]).toEqual([0, '', true, ['볼트:', '너트:']]);
  });

  it('sends nothing more once the page has started over', async () => {
    const { requests, reply, pick, resets } = open();
    pick('볼트');
    pick('너트');
    await reply(0, 'ERR_99');
    expect([resets(), requests.length]).toEqual([1, 1]);
  });
});
