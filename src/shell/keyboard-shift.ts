import { handheld } from '../device/handheld';

/** Room that stays above the edited cell, for its column header. In pixels. */
const HEADROOM = 48;

/**
 * The soft keyboard covers the lower half of a page, where its grid is. While a cell is typed into, the whole view therefore
 * stands higher by the keyboard's height, and keeps its full size where the device has made the web view smaller instead.
 */
export function scrollTo(view: HTMLElement): void {
  let fullHeight = innerHeight;

  const reset = (): void => {
    view.style.top = '';
    view.style.height = '';
  };

  void handheld.onKeyboardOpened((keyboardHeight) => {
    const cell = document.activeElement?.closest('.ag-cell');
    if (!cell || !document.activeElement?.matches('input')) return;
    reset();
    view.style.height = `${fullHeight}px`;
    const room = cell.getBoundingClientRect().top - HEADROOM;
    view.style.top = `${-Math.max(0, Math.min(keyboardHeight, room))}px`;
  });

  void handheld.onKeyboardClosed(() => {
    reset();
    fullHeight = innerHeight;
  });
}
