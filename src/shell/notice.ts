import { Component, inject } from '@angular/core';
import { MessageBox } from '../services/message-box';

/** A message that closes by itself. It leaves the focus where it is: the next scan may come while it is up. */
@Component({
  selector: 'tovi-notice',
  template: `
    @if (notice(); as notice) {
      <div role="alertdialog" (mousedown)="$event.preventDefault()">
        <p>{{ notice.message }}</p>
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

    /* As the messages that wait for an answer. */
    div {
      display: grid;
      box-sizing: border-box;
      width: min(320px, 88vw);
      padding: 12px;
      border-radius: 12px;
      background: var(--surface);
      font-size: 17px;
    }

    p {
      margin: 12px 8px 24px;
      line-height: 1.5;
      white-space: pre-line;
      overflow-wrap: anywhere;
    }

    button {
      min-height: 52px;
      border-radius: 8px;
      background: var(--accent);
      color: #fff;
      font-size: 17px;
      font-weight: 600;
    }
  `,
})
export class Notice {
  protected readonly notice = inject(MessageBox).notice;
}
