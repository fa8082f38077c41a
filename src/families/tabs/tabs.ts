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
      gap: 4px;
      padding: 4px;
      border-bottom: 1px solid var(--line);
      background: var(--surface);
    }

    button {
      flex: 1;
      min-height: 44px;
      border-radius: 6px;
      background: var(--accent-soft);
      color: var(--ink);
      font-size: 15px;
    }

    /* What is entered behind the wrong one moves stock the wrong way. */
    button[aria-selected='true'] {
      background: var(--accent);
      color: var(--surface);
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
