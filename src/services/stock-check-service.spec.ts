/*
 * Runs the stock checks against a faked server: a test sets the balances that `checkStatus`
 * returns, calls one or more checks and looks at the result, the rows handed back, the request or
 * the message. Only `DbHelper` and `MessageBox` are replaced, so grouping, signs and sums are the
 * service's own. The mocks are shared by all tests and the control switch outlives a test, so both
 * are set afresh before each one.
 */
import { TestBed } from '@angular/core/testing';
import { ApiPaths } from './api-paths';
import { DbHelper } from './db-helper';
import { EnvSettings } from './env-settings';
import { MessageBox } from './message-box';
import { type StockChange, StockCheckService } from './stock-check-service';

/**
 * With '' as the code, && yields '' for the message too, as in a reply that succeeded.
 */
const reply = (result: object[], errorcode = '') => ({ reply: { errorcode, errorMsg: errorcode && '서버 점검 중입니다.', result } });
const line = (ITM_CD: string, QTY: number | string, STORAGE_CD = 'W1') => ({ ITM_CD, QTY, STORAGE_CD, STORAGE_NM: `창고 ${STORAGE_CD}` });

describe('StockCheckService', () => {
  const checkStatus = vi.fn();
  const show = vi.fn();
  const closeLoading = vi.fn();
  let stock: StockCheckService;

  beforeEach(() => {
    vi.resetAllMocks();
    // One test below sets the switch to '0'; left like that, later tests would get 'enough'
    // without a request.
    EnvSettings.INV_CTRL_YN = '1';
    TestBed.configureTestingModule({
      providers: [
        { provide: DbHelper, useValue: { checkStatus, saved: () => Promise.resolve() } },
        { provide: MessageBox, useValue: { show, closeLoading } },
      ],
    });
    stock = TestBed.inject(StockCheckService);
  });

  const change = (QTY: number, IN_OUT: 'IN' | 'OUT'): StockChange => ({
    BIZ_CD: 'B1',
    STORAGE_CD: 'W1',
    STORAGE_NM: '본사창고',
    ITM_CD: 'A',
    QTY,
    IN_OUT,
  });

  // The sign of the quantity counts as well as the direction: -5 'IN' on a balance of 3 leaves 3 -
  // 5 = -2, while -4 'OUT' on 0 raises it to 4. A balance of exactly zero, as with 3 'OUT' of 3,
  // is not short.
  it.each([
    // change, direction, balance, balance after where it is short
    [3, 'OUT', 3, undefined],
    [4, 'OUT', 3, -1],
    [-4, 'OUT', 0, undefined],
    [-5, 'IN', 3, -2],
    [5, 'IN', 0, undefined],
    [0.3, 'OUT', 0.1 + 0.2, undefined],
  ] as const)('weighs a change of %d %s against %d', async (quantity, direction, balance, after) => {
    checkStatus.mockResolvedValue(reply([{ ITM_CD: 'A', END_QTY: balance }]));

    const { result } = await stock.checkSingleStorageSingleDetailEndQty(change(quantity, direction));

    expect(result).toBe(after === undefined ? 'enough' : 'short');
    expect(show.mock.calls).toEqual(
      after === undefined
        ? []
        : [[`품목코드[A], 창고[본사창고]<br>현재고[${balance}]<br>수불처리후 현재고[${after}]<br>(-)재고통제적용입니다.`]],
    );
    // A single item goes out as it is; the checks of several rows send a list with "|" after each
    // entry. Direction and quantity stay here, because the service does the sum itself.
    expect(checkStatus.mock.calls).toEqual([[ApiPaths.DETAIL_END_QTY, { BIZ_CD: 'B1', STORAGE_CD: 'W1', ITM_CD: 'A' }]]);
  });

  it('asks nothing where there is nothing to weigh', async () => {
    const request = { BIZ_CD: 'B1', STORAGE_CD: 'W1' };
    // Each call stops at another condition: a quantity of 0, rows that cancel out (5 - 5), no
    // warehouse in the request, and no rows at all.
    const answers = [
      await stock.checkSingleStorageSingleDetailEndQty(change(0, 'OUT')),
      await stock.checkSingleStorageMultiDetailEndQty([line('A', 5), line('A', -5)], request),
      await stock.checkSingleStorageMultiDetailEndQty([line('A', 5)], { BIZ_CD: 'B1' }),
      await stock.checkMultiStorageMultiDetailEndQty([], request),
    ];
    // The switch is read at each request, so the service that was injected earlier obeys it at
    // once.
    EnvSettings.INV_CTRL_YN = '0';
    answers.push(await stock.checkSingleStorageMultiDetailEndQty([line('A', 5)], request));

    expect(answers.map(({ result }) => result)).toEqual(Array(5).fill('enough'));
    expect(checkStatus).not.toHaveBeenCalled();
  });

  it('adds up the rows of an item that go to one warehouse', async () => {
    checkStatus.mockResolvedValue(
      reply([
        { ITM_CD: 'A', END_QTY: 5 },
        { ITM_CD: 'B', END_QTY: 5 },
      ]),
    );
    // Neither row of A is short alone, but 3 + 4 = 7 against 5 leaves -2. B has its quantity as
    // text, which becomes 5 and leaves exactly 0.
    const rows = [line('A', 3), line('B', '5'), line('A', 4)];

    const check = await stock.checkSingleStorageMultiDetailEndQty(rows, { BIZ_CD: 'B1', STORAGE_CD: 'W1', IN_OUT: 'OUT' });

    expect(checkStatus).toHaveBeenCalledWith(ApiPaths.DETAIL_END_QTY, { BIZ_CD: 'B1', STORAGE_CD: 'W1', ITM_CD: 'A|B|' });
    expect(check).toEqual({ result: 'short', rows: [rows[0], rows[2]] });
    // Two rows make up the shortage, so the message names the item without any balance.
    expect(show.mock.calls).toEqual([['품목코드[A]등이 (-)재고통제적용입니다.']]);
  });

  // Deleting turns the direction round: a deleted 'IN' takes stock out, which leaves 6 - 10 = -4
  // in W1 and 10 - 10 = 0 in W2. A deleted 'OUT' brings stock back and can't fall short here.
  it.each([
    // direction, deleted, rows that fall short
    ['IN', 'Y', ['A in W1']],
    ['IN', undefined, []],
    ['OUT', 'Y', []],
    ['OUT', undefined, ['A in W1']],
  ] as const)('weighs each warehouse by itself: %s, deleted %s', async (IN_OUT, IS_DEL, short) => {
    checkStatus.mockResolvedValue(
      reply([
        { ITM_CD: 'A', STORAGE_CD: 'W1', END_QTY: 6 },
        { ITM_CD: 'A', STORAGE_CD: 'W2', END_QTY: 10 },
      ]),
    );

    // The request's warehouse name must not reach the message, since it would name W2 for a
    // shortage in W1. The service drops it and takes the name from the row.
    const request = { BIZ_CD: 'B1', STORAGE_NM: '창고 W2', IN_OUT, IS_DEL };
    const check = await stock.checkMultiStorageMultiDetailEndQty([line('A', 10), line('A', 10, 'W2')], request);

    // The two lists run in step, the first item with the first warehouse, so A is named twice.
    expect(checkStatus).toHaveBeenCalledWith(ApiPaths.DETAIL_END_QTY, { BIZ_CD: 'B1', STORAGE_CD: 'W1|W2|', ITM_CD: 'A|A|' });
    expect(check.rows.map((row) => `${row.ITM_CD} in ${row.STORAGE_CD}`)).toEqual(short);
    expect(show.mock.calls.flat()).toEqual(
      short.map(() => '품목코드[A], 창고[창고 W1]<br>현재고[6]<br>수불처리후 현재고[-4]<br>(-)재고통제적용입니다.'),
    );
  });

  // A move takes 5 here and adds 5 there, so only a balance of 4 here fails: 4 - 5 = -1. Deleting
  // the move does the reverse, and then the balance of 4 there fails.
  it.each([
    // balances here and there, short when moved, short when the move is deleted
    [5, 5, false, false],
    [4, 5, true, false],
    [5, 4, false, true],
  ])('weighs a move of 5 with %d here and %d there', async (END_QTY, TO_END_QTY, whenMoved, whenDeleted) => {
    // The balance carries no warehouse code. Groups of a move have none either, so they are
    // matched by item alone.
    checkStatus.mockResolvedValue(reply([{ ITM_CD: 'A', END_QTY, TO_END_QTY }]));
    const places = { BIZ_CD: 'B1', STORAGE_CD: 'W1', STORAGE_NM: '본사', TO_BIZ_CD: 'B2', TO_STORAGE_CD: 'W2', TO_STORAGE_NM: '지점' };
    const result = (short: boolean) => (short ? 'short' : 'enough');

    expect((await stock.checkMoveSingleStorageSingleDetailEndQty({ ...places, ITM_CD: 'A', QTY: 5 })).result).toBe(result(whenMoved));
    expect((await stock.checkMoveSingleStorageMultiDetailEndQty([line('A', 5)], places)).result).toBe(result(whenMoved));
    expect((await stock.checkMoveDeleteMultiDetailEndQty([line('A', 5)], places)).result).toBe(result(whenDeleted));

    const short = whenMoved ? '본사' : '지점';
    // Where both balances are 5 no message comes up, and `every` holds for an empty list.
    expect(show.mock.calls.flat().every((message) => message.includes(`창고[${short}]`))).toBe(true);
  });

  it('names the documents that must stay', async () => {
    checkStatus.mockResolvedValue(reply([{ KEY_NO: 'S2' }]));

    const check = await stock.checkHeadEndQty({ KEY_NO_LIST: 'S1|S2|', TBL_GUBUN: 'PM_SALES', IN_OUT: 'OUT' });

    // 'OUT' is sent as 1; 'IN' would be sent as -1. The rows that come back are themselves the
    // documents that fall short, so nothing is summed.
    expect(checkStatus).toHaveBeenCalledWith(ApiPaths.HEAD_END_QTY, { KEY_NO_LIST: 'S1|S2|', TBL_GUBUN: 'PM_SALES', IN_OUT: 1 });
    expect(check).toEqual({ result: 'short', rows: [{ KEY_NO: 'S2' }] });
  });

  // The first outcome has no reply at all, the second a reply with a code and no rows. Both must
  // end alike, with the text from `failure` or from `errorMsg`.
  it.each([
    ['서버에 연결할 수 없습니다.', { failure: '서버에 연결할 수 없습니다.' }],
    ['서버 점검 중입니다.', reply([], 'ERR_99')],
  ])('tells "%s" and lets nobody wait when the balance is unknown', async (text, outcome) => {
    checkStatus.mockResolvedValue(outcome);
    const request = { BIZ_CD: 'B1', STORAGE_CD: 'W1' };

    const checks = [
      await stock.checkSingleStorageSingleDetailEndQty(change(1, 'OUT')),
      await stock.checkMultiStorageMultiDetailEndQty([line('A', 1)], request),
      await stock.checkHeadEndQty({ KEY_NO_LIST: 'S1|', TBL_GUBUN: 'PM_SALES', IN_OUT: 'OUT' }),
    ];

    // The rows are empty as with 'enough', so a caller has to look at `result` to tell the two
    // apart.
    expect(checks).toEqual(Array(3).fill({ result: 'failed', rows: [] }));
    expect(show.mock.calls).toEqual(Array(3).fill([text]));
    expect(closeLoading).toHaveBeenCalledTimes(3);
  });
});
