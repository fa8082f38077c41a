import { Component, type ElementRef, input, model, output, viewChild } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { closeCircle } from 'ionicons/icons';

/** A line of text to type into, with a button that empties it. */
@Component({
  selector: 'text-field',
  imports: [IonIcon],
  template: `
    <ng-content />
    <input
      #field
      [type]="type()"
      [attr.aria-label]="label()"
      [placeholder]="placeholder() ?? label()"
      [attr.inputmode]="inputmode()"
      [attr.maxlength]="maxLength()"
      [attr.data-first]="first() || null"
      [disabled]="disabled()"
      [value]="value()"
      autocapitalize="off"
      autocomplete="off"
      spellcheck="false"
      (input)="change(field)"
      (keydown.enter)="enter.emit()"
    />
    @if (value() && !disabled()) {
      <button type="button" tabindex="-1" aria-label="지우기" (click)="clear()">
        <ion-icon aria-hidden="true" [icon]="closeCircle" />
      </button>
    }
  `,
  styleUrl: './text-field.css',
})
export class TextField {
  readonly label = input.required<string>();
  /** Absent: the label. */
  readonly placeholder = input<string>();
  readonly type = input<'text' | 'password' | 'tel'>('text');
  /** "none" keeps the soft keyboard away. */
  readonly inputmode = input<'none' | 'search'>();
  /** What may stay of a text that was typed. */
  readonly filter = input((text: string) => text);
  readonly maxLength = input<number>();
  readonly disabled = input(false);
  /** Has the focus as soon as its dialog is there. */
  readonly first = input(false);
  readonly value = model('');
  readonly enter = output();

  protected readonly closeCircle = closeCircle;
  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  focus(): void {
    this.field().nativeElement.focus();
  }

  protected change(field: HTMLInputElement): void {
    const text = this.filter()(field.value);
    if (text !== field.value) field.value = text;
    this.value.set(text);
  }

  protected clear(): void {
    this.value.set('');
    this.focus();
  }
}
