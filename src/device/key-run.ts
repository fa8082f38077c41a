/** On average nobody presses one key as soon as this after another, and a scanner does nothing else. In milliseconds. */
const PACE = 50;

/** Keys that came one right after the other. Their pace, not their number, tells whether a scanner sent them. */
export class KeyRun {
  /** What came, piece by piece, without the Enters before and after it. */
  pieces: string[] = [];
  private keys = 0;
  private first = 0;
  private last = 0;

  get text(): string {
    return this.pieces.join('');
  }

  /**
   * Takes what came next: a character, a whole text at once or "\n". False: it came too late for the run before it, and begins another.
   */
  add(text: string, time: number, patience: number): boolean {
    const goesOn = this.keys > 0 && time - this.last < patience;
    if (!goesOn) this.end();
    if (!this.keys) this.first = time;
    // Blanks between its characters are a part of a code.
    this.pieces.push(text.replace(/[\r\n]+/g, ''));
    this.keys += text.length;
    this.last = time;
    return goesOn;
  }

  /** Three keys in a row at its pace: two thumbs may well press two at once. */
  isScan(): boolean {
    return this.keys > 2 && this.last - this.first < (this.keys - 1) * PACE;
  }

  end(): void {
    this.pieces = [];
    this.keys = 0;
  }
}
