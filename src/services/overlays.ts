import { Injectable } from '@angular/core';

/** Nobody has read so soon what has come up, in milliseconds: the key or tap was meant for what stood there before. */
const UNREAD = 700;

/** The messages and dialogs that come up over a page. */
@Injectable({ providedIn: 'root' })
export class Overlays {
  /** When the last one had come up; later than any time while it still is. */
  shownAt = -Infinity;

  async present(overlay: HTMLIonAlertElement | HTMLIonModalElement): Promise<void> {
    this.shownAt = Infinity;
    await overlay.present().finally(() => (this.shownAt = performance.now()));
  }

  isUnread(): boolean {
    return performance.now() - this.shownAt < UNREAD;
  }
}
