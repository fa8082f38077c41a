import {
  Component,
  DestroyRef,
  type ElementRef,
  ErrorHandler,
  afterNextRender,
  afterRenderEffect,
  computed,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { closeCircle } from 'ionicons/icons';
import { scanner } from '../../device/scanner';
import { MessageBox } from '../../services/message-box';
import { Navigation, openedPage } from '../../services/navigation';
import { ScanFields } from '../../services/scan-fields';

/**
 * The field that a hardware scanner types into. A scanner writes to whatever has the focus, and the next code comes before
 * the server has answered. So this field keeps the focus while its page or dialog is in front, is empty again the moment it
 * hands a code over, and lets the codes wait for one another.
 */
@Component({
  selector: 'scan-field',
  imports: [IonIcon],
  template: `
    <input
      #field
      inputmode="none"
      [attr.aria-label]="label()"
      autocapitalize="off"
      autocomplete="off"
      spellcheck="false"
      [placeholder]="placeholder()"
      (keydown.enter)="complete()"
      (pointerdown)="openKeyboard()"
      (blur)="closeKeyboard()"
    />
    <button type="button" tabindex="-1" aria-label="지우기" (click)="put('')"><ion-icon aria-hidden="true" [icon]="closeCircle" /></button>
  `,
  styleUrls: ['../text-field/text-field.css', './scan-field.css'],
})
export class ScanField {
  private readonly page = openedPage();
  private readonly navigation = inject(Navigation);
  private readonly scanFields = inject(ScanFields);
  private readonly messageBox = inject(MessageBox);
  private readonly errors = inject(ErrorHandler);
  private readonly destroyRef = inject(DestroyRef);
  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  readonly label = input('BARCODE');
  readonly placeholder = input('');
  /** Whether codes are also typed by hand: a tap on the field then opens the soft keyboard. */
  readonly typed = input(false);
  /** The field holds a complete code. */
  readonly scanned = output();

  protected readonly closeCircle = closeCircle;
  private readonly isInFront = computed(() => this.navigation.opened().at(-1) === this.page);
  private isReading = false;
  private last: Promise<unknown> = Promise.resolve();
  /** How many codes wait for their turn or have it. */
  readonly waiting = signal(0);

  constructor() {
    afterRenderEffect(() => (this.isInFront() ? this.scanFields.keepFocus() : this.input.blur()));
    afterNextRender(() => this.scanFields.add(this.page, { input: this.input, take: (code) => this.take(code) }));
    this.destroyRef.onDestroy(() => this.scanFields.remove(this.page));
  }

  /** Reads a code with the camera, as if the scanner had typed it. Another tap while the camera is opening reads nothing more. */
  async readWithCamera(): Promise<void> {
    if (this.isReading) return;
    this.isReading = true;
    const { text, failure } = await scanner.scan(() => !this.destroyRef.destroyed);
    this.isReading = false;
    if (this.destroyRef.destroyed) return;
    if (failure !== undefined) return this.messageBox.show(failure);
    if (text) this.take(text);
  }

  put(text: string): void {
    this.input.value = text;
  }

  /** Empties the field at once and passes its code on when the codes before it are done. Without a code nothing happens. */
  hand(take: (code: string) => Promise<unknown>): void {
    const code = this.input.value.trim();
    this.put('');
    if (this.input.inputMode !== 'none') this.input.blur();
    this.scanFields.keepFocus();
    if (code) this.queue(() => take(code));
  }

  /** Does something when the codes before it are done. Those that come meanwhile wait for it. */
  queue(work: () => Promise<unknown>): void {
    this.waiting.update((codes) => codes + 1);
    this.last = this.last
      .then(() => this.destroyRef.destroyed || work())
      .catch((error: unknown) => this.errors.handleError(error))
      .then(() => this.waiting.update((codes) => codes - 1));
  }

  /** Resolves when no code is waiting any more. */
  async done(): Promise<void> {
    for (let seen; seen !== this.last;) await (seen = this.last);
  }

  protected complete(): void {
    if (this.input.value.trim()) this.scanned.emit();
  }

  protected openKeyboard(): void {
    if (this.typed()) this.input.inputMode = 'text';
  }

  protected closeKeyboard(): void {
    this.input.inputMode = 'none';
  }

  private take(code: string): void {
    this.put(code);
    this.scanned.emit();
  }

  private get input(): HTMLInputElement {
    return this.field().nativeElement;
  }
}
