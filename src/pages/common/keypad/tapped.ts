import { Directive, output } from '@angular/core';

/**
 * A key that answers as soon as it is touched. Clicks come late, and not at all when two thumbs type so fast that the second
 * key goes down before the first is up. A key that closes its dialog must wait for the click, or the click hits what is behind.
 */
@Directive({
  selector: 'button[tapped]',
  host: { type: 'button', '(pointerdown)': 'tapped.emit()', '(click)': '$event.detail === 0 && tapped.emit()' },
})
export class Tapped {
  /** A click without a finger or mouse, as a screen reader makes it, counts too. */
  readonly tapped = output();
}
