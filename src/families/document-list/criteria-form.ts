import { Component, ElementRef, inject, input, model, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { ControlHelper } from '../../services/control-helper';
import { DatePicker } from '../date-picker/date-picker';
import { FieldForm } from '../field-form/field-form';
import { codeOf, isEmpty } from '../field-form/form-field';
import type { Criteria, Criterion, CriterionRows } from './criteria';

/** What a list is searched by, and the button that searches. */
@Component({
  selector: 'tovi-criteria-form',
  imports: [FieldForm, IonButton],
  template: `
    <tovi-field-form
      [rows]="fields()"
      [values]="criteria()"
      (picked)="openHelpDialog($event)"
      (cleared)="clearValue($event)"
      (changed)="inputChange($event.field, $event.value)"
    />
    <ion-button expand="full" (click)="search()">조회</ion-button>
  `,
  styles: ':host { display: contents }',
})
export class CriteriaForm {
  private readonly controlhelper = inject(ControlHelper);
  private readonly datePickerProvider = inject(DatePicker);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly fields = input.required<CriterionRows>();
  readonly criteria = model.required<Criteria>();

  /** Other criteria find other rows. */
  readonly changed = output();
  /** With every required field filled. */
  readonly searched = output();
  /** The words for the first one that isn't. */
  readonly missing = output<string>();

  async openHelpDialog(field: Criterion): Promise<void> {
    const missing = field.needs?.find(({ field: other }) => isEmpty(this.criteria()[other]));
    if (missing) return this.warn(missing.message, missing.field);
    const picked = await (field.control === 'date' ? this.datePickerProvider.pick() : field.lookup!(this.controlhelper, this.criteria()));
    if (picked) this.inputChange(field, picked);
  }

  clearValue(field: Criterion): void {
    this.inputChange(field.clearedAlone ? { ...field, follow: undefined } : field, { cd: '', cdlist: '', nm: '' });
  }

  protected inputChange(field: Criterion, value: unknown): void {
    const old = this.criteria();
    const criteria = { ...old, [field.name]: value };
    if (codeOf(value) === codeOf(old[field.name])) return this.criteria.set(criteria);
    this.criteria.set({ ...criteria, ...field.follow?.() });
    if (!field.keepsRows) this.changed.emit();
  }

  protected search(): void {
    const field = this.all().find(({ missing, name }) => missing && isEmpty(this.criteria()[name]));
    if (field) return this.missing.emit(field.missing!);
    // On a small screen the grid stands below what is seen.
    this.host.parentElement!.querySelector('tovi-grid')?.scrollIntoView({ block: 'nearest' });
    this.searched.emit();
  }

  /** A field with an id is framed. */
  private warn(message: string, name: string): Promise<void> {
    const id = this.all().find((field) => field.name === name)?.id;
    return this.controlhelper.requireCtrlAlertMsg(message, id ? this.host.querySelector<HTMLElement>(`#${id}`) : null);
  }

  private all(): Criterion[] {
    return this.fields().flat();
  }
}
