/** What is to be written into a line, once nothing speaks against it. Who refuses has told why. */
export interface LineEntry<Line> {
  changes(line: Line): Partial<Line>;
  accepts?(line: Line): Promise<boolean> | undefined;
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

  /** Takes the entry once the earlier ones of the same line, or of the head, are in: the later one stands, however long they took. */
  inTurn<Result>(of: unknown, take: () => Promise<Result>): Promise<Result> {
    const before = this.last.get(of);
    const entry = before ? before.then(take) : take();
    const done = Promise.allSettled([entry]).then(() => {
      if (this.last.get(of) === done) this.last.delete(of);
    });
    this.last.set(of, done);
    return this.add(entry);
  }

  async done(): Promise<void> {
    for (let seen; seen !== this.all;) await (seen = this.all);
  }
}
