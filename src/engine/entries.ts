import type { DocumentUser } from './document-kind';

/** Said where somebody else was faster. */
export const tooLate = '품목정보가 그 사이에 변경되어 입력한 내용을 적용할 수 없습니다.';

/** Said above scanned items that aren't in the document. */
export const notEntered = '입력되지 않은 품목입니다.';

/** What is to be written into a line, once nothing speaks against it. Who refuses has told why. */
export interface LineEntry<Line> {
  changes(line: Line): Partial<Line>;
  accepts?(line: Line): Promise<boolean> | undefined;
}

/** The line that an entry was made for. */
export interface EntryPlace<Line> {
  /** Whether the line can be relied on. Absent: nobody else changes it. */
  ready?(): Promise<boolean>;
  /** As it stands; undefined when the entry can't be written into it any more. */
  line(): Line | undefined;
  write(line: Line): void;
  /** Tells why it can't; unless said, that somebody else was faster. */
  missed?(): void;
}

/**
 * Numbers, picks and texts on their way into a document. The server may be asked whether it can take them, so what works on the
 * document waits for them: else it would go by what the user has just replaced.
 */
export class Entries {
  /** How often the user was told that one couldn't be taken. */
  refusals = 0;
  private all: Promise<unknown> = Promise.resolve();
  private readonly last = new Map<unknown, Promise<unknown>>();

  add<Result>(entry: Promise<Result>): Promise<Result> {
    this.all = Promise.allSettled([this.all, entry]);
    return entry;
  }

  /** Takes the entry once the earlier ones of the same line are in: the later one stands, however long they took. */
  inTurn<Result>(of: unknown, take: () => Promise<Result>): Promise<Result> {
    const before = this.last.get(of);
    const entry = before ? before.then(take) : take();
    const done = Promise.allSettled([entry]).then(() => {
      if (this.last.get(of) === done) this.last.delete(of);
    });
    this.last.set(of, done);
    return this.add(entry);
  }

  /** The line may change while the server is asked. Where the entry comes too late for it, the user is told. Resolves with whether it is in. */
  intoLine<Line>(
    key: unknown,
    { ready = async () => true, line, write, missed = () => void user.show(tooLate) }: EntryPlace<Line>,
    accepts: LineEntry<Line>['accepts'],
    user: Pick<DocumentUser, 'show'>,
  ): Promise<boolean> {
    // Whoever waits for a turn as well learns together with the others that nothing could be read.
    const isKnown = ready();
    return this.inTurn(key, async () => {
      const before = (await isKnown) && (await ready()) ? line() : undefined;
      const isRefused = before && (await accepts?.(before)) === false;
      // Nothing comes between finding the line and writing into it: another entry might take the same blank one.
      const now = before && !isRefused && (await ready()) ? line() : undefined;
      if (now) {
        write(now);
        return true;
      }
      this.refusals++;
      if (!isRefused) missed();
      return false;
    });
  }

  /** Resolves when the line's earlier entries are in. False: one couldn't be taken, and the user was told. */
  async areIn(key: unknown): Promise<boolean> {
    const { refusals } = this;
    await this.last.get(key);
    return this.refusals === refusals;
  }

  /** Takes what concerns all lines once every earlier entry is in. */
  afterLines(take: () => Promise<void>): Promise<void> {
    return this.add(Promise.all(this.last.values()).then(take));
  }

  /** Resolves when all are in. False: meanwhile the user was told that one couldn't be taken, and goes by what he reads there. */
  async done(): Promise<boolean> {
    const { refusals } = this;
    for (let seen; seen !== this.all;) await (seen = this.all);
    return this.refusals === refusals;
  }
}
