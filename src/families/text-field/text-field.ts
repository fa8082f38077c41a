import { Component, type ElementRef, input, model, output, viewChild } from '@angular/core';
import { IonIcon } from '@ionic/angular';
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
      [placeholder]="label()"
      [attr.maxlength]="maxLength()"
      [disabled]="disabled()"
      [value]="value()"
      autocapitalize="off"
      autocomplete="off"
      spellcheck="false"
      (input)="value.set(field.value)"
      (keydown.enter)="enter.emit()"
    />
    @if (value() && !disabled()) {
      <button type="button" tabindex="-1" aria-label="지우기" (click)="clear()"><ion-icon [icon]="closeCircle" /></button>
    }
  `,
  styleUrl: './text-field.css',
})
export class TextField {
  readonly label = input.required<string>();
  readonly type = input<'text' | 'password' | 'tel'>('text');
  readonly maxLength = input<number>();
  readonly disabled = input(false);
  readonly value = model('');
  readonly enter = output();

  protected readonly closeCircle = closeCircle;
  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  focus(): void {
    this.field().nativeElement.focus();
  }

  protected clear(): void {
    this.value.set('');
    this.focus();
  }
}
