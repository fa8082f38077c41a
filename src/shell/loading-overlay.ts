import { Component, inject } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { MessageBox } from '../services/message-box';

/** Covers the screen while a request runs. Drawn by the shell itself: it must come and go at once, between two scans. */
@Component({
  selector: 'tovi-loading-overlay',
  imports: [IonSpinner],
  template: `
    @if (loading() !== undefined) {
      <div role="status">
        <ion-spinner name="crescent" />
        {{ loading() }}
      </div>
    }
  `,
  styles: `
    :host:has(div) {
      position: fixed;
      inset: 0;
      z-index: 40000;
      display: grid;
      place-items: center;
      background: rgb(22 32 44 / 25%);
    }

    div {
      display: flex;
      gap: 14px;
      align-items: center;
      padding: 18px 22px;
      border-radius: 8px;
      background: var(--surface);
      box-shadow: 0 4px 18px rgb(0 0 0 / 25%);
    }
  `,
})
export class LoadingOverlay {
  protected readonly loading = inject(MessageBox).loading;
}
