import type { Outcome, Reply } from '../services/reply';
import { BusinessDocument } from './business-document';
import type { DocumentUser } from './document-kind';
import { Entries } from './entries';
import { type Keyed, keyOf } from './rows';
import { type Head, kind as smallKind, type Line } from './small-kind';

/** Of a hundred requests so many are lost or refused, and of a hundred times the user does something so often the connection breaks. */
interface Network {
  lost: number;
  refused: number;
  offline: number;
}

const STEP = 100;

const codes = smallKind.replies.line;
const kind = { ...smallKind, replies: { line: codes, head: codes, barcode: codes, deleteCheck: codes } };

/** Chance that comes out the same for the same seed. */
class Dice {
  constructor(private seed: number) {}

  /** From 0 to 1. */
  roll(): number {
    this.seed = (this.seed + 0x6d2b79f5) | 0;
    let mixed = Math.imul(this.seed ^ (this.seed >>> 15), 1 | this.seed);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  }

  isLucky(percent: number): boolean {
    return this.roll() * 100 < percent;
  }

  upTo(most: number): number {
    return 1 + Math.floor(this.roll() * most);
  }

  /** Mostly short, at times long. */
  pause(longest: number): Promise<void> {
    return wait(this.roll() ** 2 * longest);
  }
}

/** What happened, with the time since the beginning. */
class Log {
  readonly lines: string[] = [];
  private readonly begin = Date.now();

  note(what: string): void {
    this.lines.push(`${String(Date.now() - this.begin).padStart(7)} ${what}`);
  }
}

/** What was entered, by the user or colleagues, under a name for each thing. */
class Book {
  private readonly entered = new Map<string, { values: unknown[]; isCertain: boolean }>();

  enter(name: string, value: unknown): void {
    this.entered.set(name, { values: [...(this.entered.get(name)?.values ?? []), value], isCertain: true });
  }

  clear(): void {
    this.entered.clear();
  }

  enterItem({ ITM_CD, QTY, ETC }: Line): void {
    // Until it is in, the server has none.
    this.enter(ITM_CD, undefined);
    this.enter(ITM_CD, ITM_CD);
    this.enter(`${ITM_CD} QTY`, QTY);
    this.enter(`${ITM_CD} ETC`, ETC);
  }

  /** It may be there or not. */
  doubt(name: string, value: unknown): void {
    this.enter(name, value);
    this.entered.get(name)!.isCertain = false;
  }

  /** The user has been told that something wasn't accepted: he can't tell which of his entries are in. */
  doubtAll(): void {
    for (const entry of this.entered.values()) entry.isCertain = false;
  }

  isCertain(name: string): boolean {
    return this.entered.get(name)!.isCertain;
  }

  /** What the server holds while nothing is under way: nothing older may come back. */
  settle(held: ReadonlyMap<string, unknown>): void {
    for (const name of this.entered.keys()) if (name !== 'prices') this.entered.set(name, { values: [held.get(name)], isCertain: true });
  }

  faults(held: ReadonlyMap<string, unknown>): string[] {
    return [...new Set([...this.entered.keys(), ...held.keys()])].flatMap((name) => {
      const { values, isCertain } = this.entered.get(name) ?? { values: [], isCertain: true };
      // What is known of an item goes with it.
      const isGone = (name.includes(' ') || name === 'prices') && !held.has(name);
      const isRight = isGone || (isCertain ? held.get(name) === values.at(-1) : values.includes(held.get(name)));
      return isRight ? [] : [`${name}: the server has ${held.get(name)}; entered: ${values.join(', ')}${isCertain ? '' : ' (in doubt)'}`];
    });
  }
}

interface Stored {
  lines: Map<number, Line>;
  head: Pick<Line, 'CUST' | 'MEMO'>;
  state: string;
}

/** Takes a line whole, with the head that it carries, as the company's server does. */
class SlowServer {
  readonly documents = new Map<string, Stored>();
  isOnline = true;
  underWay = 0;
  private lastNumber = 0;
  private lastLine = 0;

  constructor(
    private readonly dice: Dice,
    private readonly log: Log,
    public network: Network,
  ) {}

  async request<Result extends { errorcode: string }>(what: string, answer: () => Result): Promise<Outcome<Result>> {
    const { dice, log, network } = this;
    log.note(`  → ${what}${this.isOnline ? '' : ' (no connection)'}`);
    if (!this.isOnline) return { failure: '연결 없음', unsent: true };
    this.underWay++;
    await dice.pause(2000);
    const reply = dice.isLucky(network.lost / 2) ? undefined : answer();
    await dice.pause(2000);
    this.underWay--;
    const isLost = !reply || dice.isLucky(network.lost / 2);
    log.note(`  ← ${what}${isLost ? ' (lost)' : ` ${reply.errorcode}`}`);
    return isLost ? { failure: '응답 없음' } : { reply };
  }

  save(sent: Line): Promise<Outcome<Reply<Partial<Line>>>> {
    const { SO_NO, DETAIL_STATUS, HEAD_STATUS, ITM_CD, QTY, ETC, CUST, MEMO } = sent;
    return this.request(`save ${DETAIL_STATUS}${HEAD_STATUS} ${SO_NO} ${ITM_CD}×${QTY} ${ETC} ${CUST} ${MEMO}`, () => this.take(sent));
  }

  read(number: string): Promise<Outcome<Reply<Line>>> {
    return this.request('read', () => ({ errorcode: '', errorMsg: '', result: this.rows(number) }));
  }

  delete(number: string, line: Line): Promise<Outcome<Reply<Line>>> {
    return this.request(`delete ${line.ITM_CD}`, () => {
      const errorcode = this.refusal(number);
      if (!errorcode) this.documents.get(number)!.lines.delete(line.ITM_LINE_NO as number);
      return { errorcode, errorMsg: errorcode, result: [] };
    });
  }

  addLine(stored: Stored, line: Line): number {
    const number = ++this.lastLine;
    stored.lines.set(number, { ...line, ITM_LINE_NO: number });
    return number;
  }

  private take({ SO_NO, DETAIL_STATUS, HEAD_STATUS, CUST, MEMO, STATE: _state, ...line }: Line): Reply<Partial<Line>> {
    const at = line.ITM_LINE_NO as number;
    const isLost = DETAIL_STATUS === 'U' && !this.documents.get(SO_NO!)?.lines.has(at);
    const errorcode =
      (SO_NO && this.refusal(SO_NO)) || (isLost && 'ERR_04') || (this.dice.isLucky(this.network.refused) && this.anyRefusal());
    if (errorcode) return { errorcode, errorMsg: errorcode, result: [] };

    const number = SO_NO || `S${++this.lastNumber}`;
    const stored = this.documents.get(number) ?? { lines: new Map<number, Line>(), head: { CUST, MEMO }, state: '미마감' };
    this.documents.set(number, stored);
    if (HEAD_STATUS === 'U') stored.head = { CUST, MEMO };
    if (DETAIL_STATUS === 'U') stored.lines.set(at, line);
    const ITM_LINE_NO = DETAIL_STATUS === 'I' ? this.addLine(stored, line) : at;
    return { errorcode: '', errorMsg: '', result: [{ SO_NO: number, ITM_LINE_NO }] };
  }

  private refusal(number: string): string {
    const stored = this.documents.get(number);
    return !stored ? 'ERR_03' : stored.state === '마감' ? 'ERR_02' : '';
  }

  private anyRefusal(): string {
    return ['ERR_01', 'ERR_05', 'ERR_99'][this.dice.upTo(3) - 1]!;
  }

  private rows(SO_NO: string): Line[] {
    const { lines, head, state } = this.documents.get(SO_NO) ?? { lines: new Map<number, Line>(), head: {}, state: '' };
    return [...lines.values()].map((line) => ({ ...line, ...head, SO_NO, STATE: state }));
  }
}

/** Does at any pace what a page lets him do. */
class HurriedUser {
  readonly log = new Log();
  private readonly faults: string[] = [];
  private readonly tell = (message: string): void => {
    this.log.note(`! ${message}`);
    this.book.doubtAll();
  };
  private readonly messages: DocumentUser = {
    loadType: { SELECT: '', PROCESS: '' },
    show: async (message) => this.tell(message),
    comfirmAlert: async () => true,
    showLoading: () => undefined,
    closeLoading: () => undefined,
  };
  private readonly dice: Dice;
  private readonly server: SlowServer;
  private readonly book = new Book();
  private readonly entries = new Entries();
  private document = this.begin();
  private lastItem = 0;

  /** How often he does what. Most of it is done to a line. */
  private readonly habits: [times: number, act: (line: Keyed<Line>) => unknown][];

  constructor(seed: number, network: Network) {
    this.dice = new Dice(seed);
    this.server = new SlowServer(this.dice, this.log, { ...network });
    this.habits = [
      [20, () => this.pickItem()],
      [30, (line) => this.enterQuantity(line)],
      [10, (line) => this.typeRemark(line)],
      [8, (line) => this.replaceItem(line)],
      [7, () => this.typeMemo()],
      [5, () => this.chooseCustomer()],
      [7, () => this.scan()],
      [4, (line) => this.deleteLine(line)],
      [10, (line) => this.letColleagueWork(line)],
      [0.4, () => this.letColleagueClose()],
      [0.4, () => this.letColleagueDelete()],
      [15, () => this.rest(8)],
      [0.5, () => this.rest(-3600)],
      [network.offline, () => this.loseConnection()],
    ];
  }

  /** Resolves with what is wrong in the end. */
  async work(): Promise<string[]> {
    const { dice } = this;
    let act = this.anyAct();
    let at = 0;
    for (let left = dice.upTo(45); left && this.document.isOpen() && !this.faults.length; left--) {
      const lines = this.document.lines().filter((line) => line.ITM_CD);
      // He often stays with a line, or with what he does.
      if (!dice.isLucky(60)) at = dice.upTo(lines.length) - 1;
      if (!dice.isLucky(30)) act = this.anyAct();
      await (lines.length ? act(lines[at % lines.length]!) : this.pickItem());
      await wait(dice.roll() ** 3 * 3000);
    }
    const stays = dice.isLucky(50);
    this.log.note(stays ? 'stays' : 'leaves');
    await this.leave(stays);
    this.compare();
    if (stays) this.lookAtScreen();
    return this.faults;
  }

  /** The blank line at the end gets an item, once he has found one in the list. */
  private async pickItem(): Promise<void> {
    const blank = this.document.lines().at(-1);
    if (!blank || blank.ITM_CD || !(await this.openDialog())) return;
    const item = this.newItem();
    this.log.note(`picks ${item.ITM_CD}`);
    this.book.enterItem(item);
    void this.enter(blank, item, { isItem: true });
  }

  private async enterQuantity(line: Keyed<Line>): Promise<void> {
    if (!(await this.openDialog())) return;
    const QTY = this.dice.upTo(99);
    this.log.note(`${line.ITM_CD}×${QTY}`);
    this.book.enter(`${line.ITM_CD} QTY`, QTY);
    void this.enter(line, { QTY }, { accepts: this.dice.isLucky(20) ? () => this.isEnoughInStock() : undefined });
  }

  private async isEnoughInStock(): Promise<boolean> {
    const isEnough = !this.dice.isLucky(this.server.network.refused);
    const { reply } = await this.server.request('enough in stock?', () => ({ errorcode: isEnough ? '' : 'ERR_01' }));
    if (reply?.errorcode !== '') this.tell('not enough in stock');
    return reply?.errorcode === '';
  }

  private typeRemark(line: Keyed<Line>): void {
    const ETC = `r${this.dice.upTo(9999)}`;
    this.log.note(`${line.ITM_CD}: ${ETC}`);
    this.book.enter(`${line.ITM_CD} ETC`, ETC);
    this.document.changeLine(line, { ETC });
    void this.enter(line, { ETC });
  }

  private async replaceItem(row: Keyed<Line>): Promise<void> {
    const { document } = this;
    if (!(await this.openDialog()) || !(await this.entries.areIn(keyOf(row)))) return;
    const line = document.latest(row);
    if (line?.ITM_CD !== row.ITM_CD || !document.isOpen()) return;
    const item = this.newItem({ ETC: line.ETC });
    this.log.note(`${item.ITM_CD} in place of ${line.ITM_CD}`);
    this.book.enter(line.ITM_CD, undefined);
    this.book.enterItem(item);
    await this.enter(line, item, { isItem: true });
  }

  private async typeMemo(): Promise<void> {
    const { document } = this;
    if (document.locked()) return;
    const memo = `m${this.dice.upTo(9999)}`;
    this.log.note(`head: ${memo}`);
    this.book.enter('MEMO', memo);
    document.changeHead({ memo });
    if (this.dice.isLucky(30)) await this.dice.pause(1000);
    if (document.hasNewText()) document.saveHead();
  }

  /** All lines get that customer's prices. */
  private async chooseCustomer(): Promise<void> {
    const { document } = this;
    if (!(await document.ensureFresh()) || !document.isOpen()) return;
    await this.entries.afterLines(async () => {
      if (!(await document.readAnew())) return;
      const cust = `C${this.dice.upTo(9999)}`;
      this.log.note(`head: ${cust}`);
      this.book.enter('CUST', cust);
      this.book.enter('prices', cust);
      document.changeHead({ cust });
      document.reprice(() => ({ FOR: cust }));
    });
    if (this.dice.isLucky(50)) await this.typeMemo();
  }

  private scan(): void {
    const { document } = this;
    const items = Array.from({ length: this.dice.upTo(4) }, () => this.newItem({ QTY: 1 }));
    this.log.note(`scans ${items.map(({ ITM_CD }) => ITM_CD)}`);
    for (const item of items) this.book.enterItem(item);
    void this.entries.inTurn('scanned', async () => {
      const { out, unknown } = await document.enterLines(items, (item) => ({ ...item, FOR: document.head().cust }));
      if (out.length + unknown.length) this.tell(`not in: ${[...out, ...unknown].map(({ ITM_CD }) => ITM_CD)}`);
    });
  }

  private async deleteLine(row: Keyed<Line>): Promise<void> {
    const { document } = this;
    if (!(await this.isAllIn()) || !(await document.ensureFresh())) return;
    const line = document.latest(row);
    if (!line?.ITM_LINE_NO || line.ITM_CD !== row.ITM_CD || !document.isOpen()) return;
    this.log.note(`deletes ${line.ITM_CD}`);
    this.book.enter(line.ITM_CD, undefined);
    const { reply, failure } = await this.server.delete(document.number(), line);
    if (reply?.errorcode) document.refused('deleteCheck', reply.errorcode, reply.errorcode);
    else if (reply) document.removeLines([line]);
    else document.failed('deleteCheck', failure);
  }

  /** A colleague opens the document while nobody else works on it. What he leaves there is to be found. */
  private async letColleagueWork(row: Keyed<Line>): Promise<void> {
    const { book, dice, document, log, server } = this;
    await this.isAllIn();
    const stored = server.documents.get(document.number());
    const line = stored?.lines.get(document.latest(row)?.ITM_LINE_NO as number);
    if (server.underWay || !line || stored?.state === '마감') return;
    this.compare();
    const what = dice.upTo(10);
    if (what < 5) {
      line.QTY = 100 + dice.upTo(99);
      log.note(`a colleague: ${line.ITM_CD}×${line.QTY}`);
    } else if (what < 7) {
      const item = this.newItem({ QTY: 7, FOR: stored!.head.CUST });
      log.note(`a colleague adds ${item.ITM_CD}`);
      server.addLine(stored!, item);
      book.enterItem(item);
    } else if (what < 9 && !document.isHeadUnsaved()) {
      const CUST = `K${dice.upTo(9999)}`;
      stored!.head = { CUST, MEMO: `k${dice.upTo(9999)}` };
      for (const line of stored!.lines.values()) line.FOR = CUST;
      log.note(`a colleague: head: ${CUST} ${stored!.head.MEMO}`);
      // What is entered next may have the prices that the user still sees.
      book.doubt('prices', CUST);
    } else if (stored!.lines.size > 1) {
      stored!.lines.delete(line.ITM_LINE_NO as number);
      log.note(`a colleague deletes ${line.ITM_CD}`);
    }
    book.settle(this.held(stored!));
    // What wasn't accepted is sent again.
    for (const { ITM_CD, ETC } of document.unsavedLines()) book.doubt(`${ITM_CD} ETC`, ETC);
    if (document.isHeadUnsaved()) book.doubt('MEMO', document.head().memo);
    this.rest(15);
  }

  private letColleagueClose(): void {
    const stored = this.server.documents.get(this.document.number());
    if (!stored) return;
    this.log.note('a colleague closes it');
    stored.state = '마감';
  }

  private letColleagueDelete(): void {
    if (this.server.documents.delete(this.document.number())) this.log.note('a colleague deletes it');
  }

  /** The clock goes on, or is set back; what is under way stays so. */
  private rest(seconds: number): void {
    vi.setSystemTime(Date.now() + seconds * 1000);
  }

  private loseConnection(): void {
    this.server.isOnline = false;
    void this.dice.pause(4000).then(() => (this.server.isOnline = true));
  }

  /** As a page is left: what wasn't accepted goes out once more, here over a better network. Or he stays, and sees in time what others have done. */
  private async leave(stays: boolean): Promise<void> {
    const { document, server } = this;
    server.isOnline = true;
    server.network = { lost: 0, refused: 0, offline: 0 };
    await document.clearDoubt();
    await this.isAllIn();
    if (stays) this.rest(15);
    if (await document.ensureFresh()) {
      for (const line of document.unsavedLines()) document.saveLine(line);
      if (document.isHeadUnsaved()) document.saveHead();
    }
    if (!stays) document.leave();
    await document.settled();
  }

  private held(stored: Stored): Map<string, unknown> {
    const held = new Map<string, unknown>(Object.entries(stored.head));
    for (const { ITM_CD, QTY, ETC } of stored.lines.values()) held.set(ITM_CD, ITM_CD).set(`${ITM_CD} QTY`, QTY).set(`${ITM_CD} ETC`, ETC);
    return held;
  }

  /** While nothing is under way the server must hold what was entered. */
  private compare(): void {
    const { book, document, faults, server } = this;
    const stored = server.documents.get(document.number());
    if (!stored) return;
    const lines = [...stored.lines.values()];
    const held = this.held(stored);
    faults.push(...book.faults(held));
    if (new Set(lines.map(({ ITM_CD }) => ITM_CD)).size < lines.length) faults.push('a line is there twice');
    const others = book.isCertain('prices') ? lines.filter(({ FOR }) => FOR !== stored.head.CUST) : [];
    faults.push(...others.map(({ ITM_CD, FOR }) => `${ITM_CD} has the prices of ${FOR}`));
  }

  private lookAtScreen(): void {
    const { document, faults, server } = this;
    const [screen, there] = [document.lines(), server.documents.get(document.number())?.lines.values() ?? []].map((lines) =>
      [...lines]
        .flatMap(({ ITM_LINE_NO, ITM_CD, QTY, ETC, FOR }) => (ITM_CD ? [[ITM_LINE_NO, ITM_CD, QTY, ETC, FOR].join()] : []))
        .toSorted()
        .join(' '),
    );
    if (there && screen !== there) faults.push(`the screen shows ${screen}\n  the server has ${there}`);
  }

  private newItem(changes: Partial<Line> = {}): Line {
    const ITM_CD = `T${++this.lastItem}`;
    return { ITM_CD, ITM_NM: ITM_CD, QTY: 0, ETC: '', FOR: this.document.head().cust, ...changes };
  }

  /** As a page writes an entry into its line. */
  private enter(
    row: Keyed<Line>,
    changes: Partial<Line>,
    { isItem = false, accepts }: { isItem?: boolean; accepts?: () => Promise<boolean> } = {},
  ): Promise<boolean> {
    const { document } = this;
    const place = {
      ready: () => (row.ITM_LINE_NO ? document.ensureFresh() : document.ensureRead()),
      line: () => {
        const line = document.latest(row);
        return line && document.isOpen() && (isItem || line.ITM_CD === row.ITM_CD) ? line : undefined;
      },
      write: (line: Keyed<Line>) => {
        document.changeLine(line, changes);
        document.saveLine(line);
      },
      missed: () => this.tell('too late'),
    };
    return this.entries.intoLine(keyOf(row), place, accepts, this.messages);
  }

  /** A list or the calculator comes up once he has seen what there is. False: nothing can be changed. */
  private async openDialog(): Promise<boolean> {
    const { document } = this;
    if (!document.isOpen() || (await document.repeatFailedReading())) return false;
    if (this.dice.isLucky(80)) void document.freshen();
    await this.dice.pause(2000);
    return document.isOpen();
  }

  /** What works on the whole document waits for all entries. */
  private async isAllIn(): Promise<boolean> {
    const { document } = this;
    const { troubles } = document;
    const areIn = await this.entries.done();
    await document.settled();
    return areIn && document.troubles === troubles;
  }

  private anyAct(): (line: Keyed<Line>) => unknown {
    let at = this.dice.roll() * this.habits.reduce((sum, [times]) => sum + times, 0);
    return this.habits.find(([times]) => (at -= times) < 0)![1];
  }

  private begin(): BusinessDocument<Head, Line> {
    this.book.clear();
    this.book.enter('CUST', 'A');
    this.book.enter('MEMO', '');
    this.book.enter('prices', 'A');
    return new BusinessDocument<Head, Line>(
      kind,
      { ...kind.emptyHead, cust: 'A' },
      {
        server: {
          save: (_path: string, sent: Line) => this.server.save({ ...sent }),
          checkStatus: (_path: string, { SO_NO }: { SO_NO: string }) => this.server.read(SO_NO),
          find: async (_path: string, { SO_NO }: { SO_NO: string }) => {
            const { reply, failure } = await this.server.read(SO_NO);
            if (!reply) this.tell(failure);
            return reply?.result;
          },
        } as never,
        user: this.messages,
        refuse: this.tell,
        texts: { head: ['memo'], line: ['ETC'] },
        lineDefaults: ['storage'],
        accepted: () => undefined,
        reset: () => (this.document = this.begin()),
        pause: () => wait(20),
      },
    );
  }
}

/** In steps, so that much happens at once: there things go wrong. */
const wait = (time: number): Promise<void> => new Promise((resolve) => setTimeout(resolve, Math.round(time / STEP) * STEP));

declare const setImmediate: (act: () => void) => void;

/** Goes from one event to the next; nobody waits in earnest. Undefined: it would be for ever. */
async function play<Result>(run: Promise<Result>): Promise<Result | undefined> {
  let end: { result: Result } | undefined;
  let error: unknown;
  void run.then(
    (result) => (end = { result }),
    (reason) => (error = reason),
  );
  for (;;) {
    await new Promise<void>((drained) => setImmediate(drained));
    if (error) throw error;
    if (end || !vi.getTimerCount()) return end?.result;
    vi.advanceTimersToNextTimer();
  }
}

describe('A hurried user', () => {
  beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] }));
  afterEach(() => void vi.useRealTimers());

  it.each([
    ['a slow network', { lost: 0, refused: 0, offline: 0 }],
    ['a bad network', { lost: 10, refused: 5, offline: 3 }],
  ])('finds at the server what he has entered, once, over %s', async (_name, network) => {
    const wrong: string[] = [];
    for (let seed = 1; seed <= 500; seed++) {
      const user = new HurriedUser(seed, network);
      const faults = (await play(user.work())) ?? ['he waits for ever'];
      if (faults.length && !wrong.length) wrong.push(...user.log.lines);
      if (faults.length) wrong.push(`${seed}: ${faults.join('; ')}`);
    }
    expect(wrong, wrong.join('\n')).toEqual([]);
  });
});
