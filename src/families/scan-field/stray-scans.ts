import { SCANNER_PACE } from '../../device/typed-keys';

/** What uses the keys that are pressed on it: text fields, and the list that a grid cell opens. */
export const USES_KEYS = ':read-write, .choices *';

const COUNT = /^[-.\d]{0,6}$/;

/** Brings scans back to their field that were made while something else had the focus. */
export class StrayScans {
  private readonly field: HTMLInputElement;
  private readonly complete: () => void;

  private pressing?: ReturnType<typeof setTimeout>;
  /** What was typed into a count since it has the focus, and what the count was before. */
  private keys = '';
  private count = '';

  constructor(field: HTMLInputElement, complete: () => void) {
    this.field = field;
    this.complete = complete;
  }

  focusMoved(): void {
    this.keys = '';
  }

  catch(event: KeyboardEvent): void {
    const target = event.target as HTMLInputElement;
    const isText = event.key.length === 1 && !event.ctrlKey && !event.altKey && !event.metaKey;
    if (target === this.field || !(isText || event.key === 'Enter')) return;
    if (!target.matches(USES_KEYS)) this.catchFromButton(event, isText);
    else if (target.type === 'number') this.catchFromCount(event, isText, target);
  }

  /** A message is up, perhaps. A scan waits behind it, and its Enter must not answer the message; a person's does. */
  private catchFromButton(event: KeyboardEvent, isText: boolean): void {
    event.preventDefault();
    event.stopPropagation();
    clearTimeout(this.pressing);
    if (isText) this.field.value += event.key;
    else if (this.field.value) this.complete();
    else this.pressing = setTimeout(() => (event.target as HTMLElement).click(), SCANNER_PACE);
  }

  /** Somebody was to enter a count and scans the next code instead: what ends with Enter is too long for a count. */
  private catchFromCount(event: KeyboardEvent, isText: boolean, field: HTMLInputElement): void {
    if (isText) {
      this.count = this.keys ? this.count : field.value;
      this.keys += event.key;
      return;
    }
    if (!COUNT.test(this.keys)) {
      field.value = this.count;
      this.field.value = this.keys;
      this.complete();
    }
    this.keys = '';
  }
}
