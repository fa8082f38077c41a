/**
 * Numbers and picks on their way into the lines. The server may be asked whether a line can take them, so what works on the
 * lines waits for them: else it would go by what the user has just replaced.
 */
export class Entries {
  private last: Promise<unknown> = Promise.resolve();

  async add(entry: Promise<unknown>): Promise<void> {
    this.last = Promise.allSettled([this.last, entry]);
    await entry;
  }

  done(): Promise<unknown> {
    return this.last;
  }
}
