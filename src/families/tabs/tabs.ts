import { Component, input, model } from '@angular/core';

/** Buttons above what they show: one of several parts of a page. A lone one only names what the page is about. */
@Component({
  selector: 'tovi-tabs',
  template: `
    @for (label of labels(); track $index) {
      <button type="button" role="tab" [attr.aria-selected]="shown() === $index" (click)="shown.set($index)">{{ label }}</button>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex: none;
      border-bottom: 1px solid var(--line);
    }

    button {
      flex: 1;
      min-height: 44px;
      border-bottom: 3px solid transparent;
      background: var(--surface);
      color: var(--ink);
      font-size: 15px;
    }

    button[aria-selected='true'] {
      border-color: var(--accent);
      font-weight: 700;
    }
  `,
  host: { role: 'tablist' },
})
export class Tabs {
  readonly labels = input.required<readonly string[]>();
  /** The place of the one in front. */
  readonly shown = model(0);
}
