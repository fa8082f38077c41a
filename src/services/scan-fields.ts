import { Injectable, inject } from '@angular/core';
import { Navigation, type OpenPage } from './navigation';

/** Where a page or dialog takes barcodes. */
export interface CodeField {
  input: HTMLInputElement;
  take(code: string): void;
}

/** What uses the keys that are pressed on it: text fields, and lists to choose from. */
const USES_KEYS = ':read-write, select, .choices *';
/** What has the focus only because it was tapped or has come up. */
const IDLE = 'body, button, ion-button, ion-modal, .alert-wrapper';
const LAYERS = 'ion-modal:not(.overlay-hidden), ion-alert:not(.overlay-hidden) .alert-wrapper';

/**
 * The scan fields of all open pages. The one in front has the focus whenever nobody types elsewhere. Where there is none, a field that can't be
 * seen has it in place of buttons and messages: an input method has nowhere to put a scan unless a text field has the focus.
 */
@Injectable({ providedIn: 'root' })
export class ScanFields {
  private readonly navigation = inject(Navigation);
  private readonly fields = new Map<OpenPage, CodeField>();

  /** Somebody goes from element to element by the Tab key. */
  isTabbing = false;

  add(page: OpenPage, field: CodeField): void {
    this.fields.set(page, field);
    this.keepFocus();
  }

  remove(page: OpenPage): void {
    this.fields.delete(page);
  }

  /** Of the page or dialog in front, or of the one beneath so many keypads. */
  inFront(keypads = 0): CodeField | undefined {
    return this.fields.get(this.navigation.opened().at(-1 - keypads)!);
  }

  /** Whether the user may be writing here what is no barcode. */
  isText(target: Element): boolean {
    return target !== this.inFront()?.input && target.matches(':read-write') && !isUnseen(target);
  }

  keepFocus(): void {
    const focused = document.activeElement ?? document.body;
    const isLost = focused === document.body || isUnseen(focused);
    if (!isLost && (this.isTabbing || focused.matches(USES_KEYS))) return;

    const layer = [...document.querySelectorAll(LAYERS)].at(-1) ?? document.body;
    const field = layer.matches('.alert-wrapper') ? undefined : this.inFront()?.input;
    field?.focus({ preventScroll: true });
    if (document.activeElement === field) return;
    if (isLost || (focused.matches(IDLE) && !focused.closest('[role=grid], ion-menu'))) unseenField(layer).focus({ preventScroll: true });
  }
}

const isUnseen = (element: Element): boolean => element.matches('.unseen');

function unseenField(layer: Element): HTMLElement {
  const present = layer.querySelector<HTMLElement>(':scope > .unseen');
  if (present) return present;
  const field = document.createElement('div');
  Object.assign(field, { className: 'unseen', contentEditable: 'true', inputMode: 'none', tabIndex: -1 });
  field.style.cssText = 'position: fixed; width: 1px; height: 1px; overflow: hidden; opacity: 0';
  field.addEventListener('input', () => (field.textContent = ''));
  // Whatever comes up takes the focus away long before it is there itself.
  field.addEventListener('blur', ({ relatedTarget }) => relatedTarget || layer !== document.body || field.focus({ preventScroll: true }));
  layer.prepend(field);
  return field;
}
