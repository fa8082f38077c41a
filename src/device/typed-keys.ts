/** No person types two keys within this time, and a scanner does nothing else. In milliseconds. */
export const SCANNER_PACE = 40;

/**
 * Hands over what a person types on the device's own keys, whatever has the focus. A scanner is a keyboard too: its codes
 * and Enters, told by their pace, go nowhere, and so does a key that was on its way before anybody listened. Returns the way
 * to stop.
 */
export function listenToTypedKeys(handle: (key: string) => void): () => void {
  let previous = performance.now();
  let timer: ReturnType<typeof setTimeout> | undefined;
  let waiting: string | undefined;

  const release = (): void => {
    clearTimeout(timer);
    const key = waiting;
    waiting = undefined;
    if (key) handle(key);
  };

  const onKeyDown = (event: KeyboardEvent): void => {
    // A message that came up meanwhile stands in front: the keys are for it.
    if ((event.target as Element).closest?.('ion-alert')) return;
    const isText = event.key.length === 1 && !event.ctrlKey && !event.altKey && !event.metaKey;
    if (!isText && event.key !== 'Enter' && event.key !== 'Backspace') return;
    event.preventDefault();
    event.stopPropagation();
    if (event.repeat) return;

    const isScan = event.timeStamp - previous < SCANNER_PACE;
    previous = event.timeStamp;
    if (isScan) {
      waiting = undefined;
      return;
    }
    release();
    waiting = event.key;
    timer = setTimeout(release, SCANNER_PACE);
  };

  document.addEventListener('keydown', onKeyDown, true);
  return () => {
    clearTimeout(timer);
    document.removeEventListener('keydown', onKeyDown, true);
  };
}
