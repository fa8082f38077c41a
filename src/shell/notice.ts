import { Component, inject } from '@angular/core';
import { MessageBox } from '../services/message-box';

/** A message that closes by itself. It leaves the focus where it is: the next scan may come while it is up. */
@Component({
  selector: 'tovi-notice',
  template: `
    @if (notice(); as notice) {
      <div role="alertdialog" (mousedown)="$event.preventDefault()">
        {{ notice.message }}
        <button type="button" tabindex="-1" (click)="notice.close()">확인</button>
      </div>
    }
  `,
  styles: `
    :host:has(div) {
      position: fixed;
      inset: 0;
      z-index: 45000;
      display: grid;
      place-items: center;
      background: rgb(22 32 44 / 25%);
    }

    div {
      display: grid;
      gap: 8px;
      max-width: min(320px, 90vw);
      padding: 20px 22px 8px;
      border-radius: 8px;
      background: var(--surface);
      box-shadow: 0 4px 18px rgb(0 0 0 / 25%);
      font-size: 16px;
      line-height: 1.5;
      white-space: pre-line;
      overflow-wrap: anywhere;
    }

    button {
      justify-self: end;
      min-width: 72px;
      min-height: var(--touch);
      background: none;
      color: var(--accent);
      font-size: 16px;
      font-weight: 600;
    }
  `,
})
export class Notice {
  protected readonly notice = inject(MessageBox).notice;
}
