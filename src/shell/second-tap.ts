/** How far apart the halves of a double tap are at most, in milliseconds and in pixels. Nobody answers a message sooner, either. */
const PAUSE = 300;
const DISTANCE = 40;

/** What lies above or beneath one another on the screen. */
const LAYERS = '.ion-page, ion-menu, ion-alert, ion-action-sheet, tovi-notice';

/** Nobody means two taps here: the second would take a star back, or give one to the entry that has moved under the finger. */
const SINGLE = 'tovi-home, .logo';

/**
 * Gloved hands tap twice where once would do. When the first tap has opened or closed something, the second isn't meant for what stands
 * there now: it would type a digit into a quantity, tick a row or close a message unread. Nor is any tap meant for a message that has just
 * come up under it.
 */
export function ignoreSecondTaps(messageShownAt: () => number): void {
  let first = { time: -Infinity, x: 0, y: 0, layer: null as Element | null };
  let isMistaken = false;

  const watch = (event: MouseEvent): void => {
    if (event.type === 'pointerdown') {
      const target = event.target as Element;
      const tap = { time: event.timeStamp, x: event.clientX, y: event.clientY, layer: target.closest(LAYERS) };
      const isDouble = tap.time - first.time < PAUSE && Math.hypot(tap.x - first.x, tap.y - first.y) < DISTANCE;
      const isHasty = !!tap.layer?.matches('ion-alert') && tap.time - messageShownAt() < PAUSE;
      isMistaken = isHasty || (isDouble && (tap.layer !== first.layer || target.closest(SINGLE) !== null));
      if (!isMistaken) first = tap;
      // A shaking hand may tap more than twice.
      else if (isDouble) first.time = tap.time;
    }
    // A click without a detail comes from a key.
    const isTap = event.type !== 'click' || event.detail > 0;
    if (!isMistaken || !isTap) return;
    event.preventDefault();
    event.stopPropagation();
  };

  for (const type of ['pointerdown', 'mousedown', 'click'] as const) addEventListener(type, watch, { capture: true });
}
