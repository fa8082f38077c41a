import { Component, inject, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { calendarOutline, closeCircle, search } from 'ionicons/icons';
import { CommonService } from '../../services/common-service';
import { EnvSettings } from '../../services/env-settings';
import { type FieldChange, type FormField, type FormRow, idOf, isRequired, textOf } from './form-field';

/** Head of a document or criteria of a list: declared fields, two a row. It changes no value; it says what the user did. */
@Component({ selector: 'tovi-field-form', imports: [IonIcon], templateUrl: './field-form.html', styleUrl: './field-form.css' })
export class FieldForm<Values extends object> {
  private readonly common = inject(CommonService);

  readonly rows = input.required<readonly FormRow<FormField<Values>>[]>();
  readonly values = input.required<Values>();
  /** Nothing can be changed, whatever the fields say. */
  readonly readOnly = input(false);

  /** The button that opens a field's lookup or calendar. */
  readonly picked = output<FormField<Values>>();
  readonly cleared = output<FormField<Values>>();
  /** A choice, or each change of a typed text. */
  readonly changed = output<FieldChange<Values>>();
  /** A typed text was left. */
  readonly left = output<FormField<Values>>();
  readonly entered = output<FormField<Values>>();

  protected readonly idOf = idOf<Values>;
  protected readonly isRequired = isRequired<Values>;
  protected readonly icons = { search, calendar: calendarOutline, clear: closeCircle };

  protected text(field: FormField<Values>): string {
    const text = textOf(this.values()[field.name]);
    return field.control === 'date' && text ? `${text}(${this.common.getDayOfWeek(text)})` : text;
  }

  protected isLocked(field: FormField<Values>): boolean {
    const isUsed = !field.setting || EnvSettings[field.setting] === '1';
    return this.readOnly() || field.control === 'shown' || !isUsed || !!field.locked?.(this.values());
  }

  protected isGreyed(field: FormField<Values>): boolean {
    return !this.readOnly() && field.greyed ? field.greyed(this.values()) : this.isLocked(field);
  }

  protected canClear(field: FormField<Values>): boolean {
    return !!field.clearable && !this.isLocked(field) && this.text(field) !== '';
  }

  /** The list shows the old choice until the page has taken the new one: it may not. */
  protected choose(field: FormField<Values>, event: Event): void {
    const list = event.target as HTMLSelectElement;
    const { value } = list;
    list.value = this.text(field);
    this.changed.emit({ field, value });
  }

  protected valueOf(event: Event): string {
    return (event.target as HTMLInputElement).value;
  }
}
