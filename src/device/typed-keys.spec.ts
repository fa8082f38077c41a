/*
 * Plays keys with given pauses to the listener and checks which are handed over. Fake timers and
 * the events' own time stamps move together, because the code uses both: stamps to measure the
 * pace, a timer to release a held key.
 */
import { listenToTypedKeys } from './typed-keys';

describe('typed keys', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it.each([
    // key and the milliseconds before it, from the moment of listening
    [
      'a person typing',
      [
        ['5', 300],
        ['0', 90],
        ['Enter', 200],
      ],
      ['5', '0', 'Enter'],
    ],
    [
      'a scan',
      [
        ['8', 300],
        ['8', 2],
        ['0', 2],
        ['Enter', 2],
      ],
      [],
    ],
    [
      'a scan with an Enter before it',
      [
        ['Enter', 300],
        ['8', 2],
        ['8', 2],
        ['Enter', 2],
      ],
      [],
    ],
    [
      'a person after a scan',
      [
        ['8', 300],
        ['8', 2],
        ['Enter', 2],
        ['Enter', 150],
      ],
      ['Enter'],
    ],
    ['the second Enter of the scan that opened the dialog', [['Enter', 5]], []],
    ['a key that was on its way before', [['Enter', -20]], []],
  ] as [string, [string, number][], string[]][])('hands over what a person types: %s', (_, keys, handed) => {
    const handle = vi.fn();
    const stop = listenToTypedKeys(handle);
    let time = performance.now();

    for (const [key, pause] of keys) {
      time += pause;
      // The clock moves before the key arrives, so a key held from before is released during a
      // pause of 90, but not during one of 2. It can't go back, so a negative pause shows in the
      // stamp alone.
      vi.advanceTimersByTime(Math.max(pause, 0));
      const event = new KeyboardEvent('keydown', { key });
      // An event's time stamp is read-only; an own property hides it.
      Object.defineProperty(event, 'timeStamp', { value: time });
      document.dispatchEvent(event);
    }
    // The last key is still held and needs its 40 ms to come out.
    vi.advanceTimersByTime(1000);
    stop();

    expect(handle.mock.calls.flat()).toEqual(handed);
  });
});
