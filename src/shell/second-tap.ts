/** How far apart the halves of a double tap are at most, in milliseconds and in pixels. */
const PAUSE = 300;
const DISTANCE = 40;

/** What lies above or beneath one another on the screen. */
const LAYERS = '.ion-page, ion-menu, ion-alert, ion-action-sheet, tovi-notice';

/**
 * Gloved hands tap twice where once would do. When the first tap has opened or closed something, the second isn't meant for what stands
 * there now: it would type a digit into a quantity, tick a row or close a message unread.
 */
export function ignoreSecondTaps(): void {
  let first = { time: -Infinity, x: 0, y: 0, layer: null as Element | null };
  let isSecond = false;

  const watch = (event: MouseEvent): void => {
    if (event.type === 'pointerdown') {
      const tap = { time: event.timeStamp, x: event.clientX, y: event.clientY, layer: (event.target as Element).closest(LAYERS) };
      const isDouble = tap.time - first.time < PAUSE && Math.hypot(tap.x - first.x, tap.y - first.y) < DISTANCE;
      isSecond = isDouble && tap.layer !== first.layer;
      if (!isSecond) first = tap;
    }
    // A click without a detail comes from a key.
    const isTap = event.type !== 'click' || event.detail > 0;
    if (!isSecond || !isTap) return;
    event.preventDefault();
    event.stopPropagation();
  };

  for (const type of ['pointerdown', 'mousedown', 'click'] as const) addEventListener(type, watch, { capture: true });
}
