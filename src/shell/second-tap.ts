/** How far apart the halves of a double tap are at most, in milliseconds and in pixels. Nobody answers a message sooner, either. */
const PAUSE = 300;
const DISTANCE = 40;

/** Nobody has seen so soon what has come up under the finger, in milliseconds. */
const UNSEEN = 500;

/** Nobody means two taps here: the second would take a star back, or ask for a picture twice. */
const SINGLE = 'tovi-home, .logo';

const nowhere = { time: -Infinity, x: -DISTANCE, y: -DISTANCE, thing: undefined as Element | undefined };

/**
 * Gloved hands tap twice where once would do, and so does whoever waits for a slow page. The second tap isn't meant for what has come up
 * under the finger since the first: it would type a digit into a quantity, pick another item or remove the next row. Nor is any tap meant
 * for a message that has just come up.
 */
export function ignoreSecondTaps(messageShownAt: () => number): void {
  /** The last tap that was meant, and what it hit. */
  let last = nowhere;
  /** What stands there now, and since when. */
  let present = last.thing;
  let since = -Infinity;
  let isMistaken = false;

  const look = (): void => {
    const thing = thingAt(last.x, last.y);
    if (thing === present) return;
    present = thing;
    since = performance.now();
  };

  const isUnseen = (time: number): boolean => {
    look();
    return present !== last.thing && time - since < UNSEEN;
  };

  const judge = ({ target, timeStamp: time, clientX: x, clientY: y }: MouseEvent): void => {
    const isOn = (places: string): boolean => (target as Element).closest(places) !== null;
    const isNear = Math.hypot(x - last.x, y - last.y) < DISTANCE;
    const isDouble = isNear && time - last.time < PAUSE;
    const isHasty = isOn('ion-alert') && time - messageShownAt() < PAUSE;
    isMistaken = isHasty || (isNear && isUnseen(time)) || (isDouble && isOn(SINGLE));
    if (!isMistaken) {
      last = { time, x, y, thing: thingAt(x, y) };
      present = last.thing;
    }
    // A shaking hand may tap more than twice.
    else if (isDouble) last.time = time;
  };

  const watch = (event: MouseEvent): void => {
    // A click without a detail comes from a key.
    if (event.type === 'click' && event.detail === 0) return;
    if (event.type === 'pointerdown') judge(event);
    // The finger is only now lifted, and would hit what has come up since it went down.
    else isMistaken ||= isUnseen(last.time);
    if (!isMistaken) return;
    event.preventDefault();
    event.stopPropagation();
  };

  for (const type of ['pointerdown', 'mousedown', 'click'] as const) addEventListener(type, watch, { capture: true });
  // It was a swipe: what that brings under the finger is meant to be tapped.
  addEventListener('pointercancel', () => (last = nowhere), { capture: true });
  // Often enough to know when something came up, and no work for a slow device.
  setInterval(look, 100);
}

/** A cell stays the same when its contents are drawn anew, and so does what the loading overlay covers. */
function thingAt(x: number, y: number): Element | undefined {
  const element = document.elementsFromPoint(x, y).find((element) => !element.closest('tovi-loading-overlay'));
  return element?.closest('.ag-cell') ?? element;
}
