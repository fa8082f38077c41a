import { Component, ElementRef, inject, input, output } from '@angular/core';
import { Entries } from '../../engine/entries';
import { ControlHelper } from '../../services/control-helper';
import { DatePicker } from '../date-picker/date-picker';
import { FieldForm } from '../field-form/field-form';
import { type FieldChange, codeOf, idOf, isMissing, isRequired } from '../field-form/form-field';
import type { HeadDeclaration, HeadField, HeadTools } from './document-declaration';

export interface HeadChange<Head> {
  field: HeadField<Head>;
  /** The field's new value, and what else the head takes with it. */
  changes: Partial<Head>;
}

/**
 * The fields of a document's head and, below what the page puts between them, those that new lines take over. It opens the
 * lookups and knows what is missing; the values are the page's.
 */
@Component({
  selector: 'tovi-head-form',
  imports: [FieldForm],
  template: `
    <tovi-field-form
      [rows]="page().head"
      [values]="head()"
      [readOnly]="readOnly()"
      (picked)="openHelpDialog($event)"
      (cleared)="clearValue($event)"
      (changed)="enter($event)"
      (left)="left.emit()"
      (entered)="entered.emit()"
    />
    <ng-content />
    @if (page().lineDefaults; as defaults) {
      <tovi-field-form
        [rows]="defaults.fields"
        [values]="head()"
        [readOnly]="readOnly()"
        (picked)="openHelpDialog($event)"
        (cleared)="clearValue($event)"
      />
    }
  `,
  styles: ':host { display: contents }',
})
export class HeadForm<Head extends object> {
  private readonly controlhelper = inject(ControlHelper);
  private readonly datePickerProvider = inject(DatePicker);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly page = input.required<HeadDeclaration<Head>>();
  readonly head = input.required<Head>();
  /** What the declared functions work with. */
  readonly tools = input.required<HeadTools<Head>>();
  readonly entries = input(new Entries());
  readonly readOnly = input(false);
  /** Asked before anything is chosen. Typed texts are taken in any case. */
  readonly mayChange = input<() => Promise<boolean>>(async () => true);

  readonly changed = output<HeadChange<Head>>();
  /** A typed text was left, or Enter pressed in it. */
  readonly left = output();
  readonly entered = output();

  /** The button of a field: its lookup, or the calendar. */
  async openHelpDialog(field: HeadField<Head>): Promise<void> {
    const missing = field.needs?.find(({ field: other }) => isMissing(this.head()[other]));
    if (missing) return this.warn(missing.message, missing.field);
    if (!(await this.mayChange()())) return;
    const value = field.control === 'date' ? await this.datePickerProvider.pick() : await field.lookup!(this.tools());
    // He may have taken his time.
    if (value && (await this.mayChange()())) await this.inputChange(field, value);
  }

  async clearValue(field: HeadField<Head>): Promise<void> {
    if (await this.mayChange()()) await this.inputChange(field, { cd: '', nm: '' });
  }

  protected async enter({ field, value }: FieldChange<Head>): Promise<void> {
    if (field.control === 'text' || (await this.mayChange()())) await this.inputChange(field, value);
  }

  /** Tells what the head lacks before lines can be entered. Nobody is asked for what is locked. */
  requireInputCheck(): boolean {
    const { head, headMissing, headWrong, lineDefaults } = this.page();
    // What it has just taken may not be drawn yet.
    const values = this.tools().head();
    const missing = (rows: readonly (readonly HeadField<Head>[])[] = []) =>
      rows.flat().find((field) => isRequired(field, values) && !field.locked?.(values) && isMissing(values[field.name]));
    const field = missing(head) ?? missing(lineDefaults?.fields);
    const wrong = !field && headWrong?.(values);
    if (wrong) void this.tools().messageBox.show(wrong);
    if (!field) return !wrong;
    this.warn(missing(head) ? headMissing : lineDefaults!.missing, field.name);
    return false;
  }

  /** Whether the field's value may still stand. The field is framed when it may not. */
  async isAccepted(name: keyof Head & string, accepts = this.fieldOf(name).accepts): Promise<boolean> {
    if (await accepts?.(this.tools(), this.head())) return true;
    this.controlhelper.ctrlSetFocus(this.elementOf(name));
    return false;
  }

  /** Shows the message and frames the field at fault. */
  warn(message: string, name: keyof Head & string): void {
    void this.controlhelper.requireCtrlAlertMsg(message, this.elementOf(name));
  }

  /** Another pick of the same code changes nothing. */
  private async inputChange(field: HeadField<Head>, value: unknown): Promise<void> {
    const page = this.tools();
    if (codeOf(value) === codeOf(page.head()[field.name])) return;
    const change = { [field.name]: value } as Partial<Head>;
    const changes = (): Partial<Head> => ({ ...change, ...field.follow?.({ ...page.head(), ...change }) });
    if (!field.accepts) return this.changed.emit({ field, changes: changes() });

    // Until it is known, nothing else is entered: a location would lie in the old warehouse, a quantity be weighed there.
    page.messageBox.showLoading(page.messageBox.loadType.PROCESS);
    await this.entries().afterLines(async () => {
      const more = await field.accepts!(page, { ...page.head(), ...changes() });
      if (more) this.changed.emit({ field, changes: { ...changes(), ...more } });
      else this.entries().refusals++;
    });
    page.messageBox.closeLoading();
  }

  private elementOf(name: keyof Head & string): HTMLElement | null {
    return this.host.querySelector(`#${idOf(this.fieldOf(name))}`);
  }

  private fieldOf(name: keyof Head & string): HeadField<Head> {
    const { head, lineDefaults } = this.page();
    return [...head, ...(lineDefaults?.fields ?? [])].flat().find((field) => field.name === name)!;
  }
}
