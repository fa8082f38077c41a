import { Component, DestroyRef, computed, inject, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { backspaceOutline } from 'ionicons/icons';
import { AmountCalc, type NumberKind } from '../../../services/amount-calc';
import { DeviceKeys } from '../../../services/device-keys';
import { pageParams } from '../../../services/navigation';
import { Overlays } from '../../../services/overlays';
import { DlgHeader } from '../dlg-header/dlg-header';
import { confirmed, digitsOf, evaluate, press } from '../keypad/expression';
import { Tapped } from '../keypad/tapped';

/** Every number of a grid is entered here, as it is or as a short calculation. Closes with it, rounded as its kind. */
@Component({
  selector: 'calculator-page',
  imports: [DlgHeader, IonIcon, Tapped],
  templateUrl: './calculator.html',
  styleUrls: ['../keypad/keypad.css', './calculator.css'],
})
export class Calculator {
  private readonly dialog = inject(IonModalToken);
  private readonly overlays = inject(Overlays);

  private readonly kind = pageParams<{ type: NumberKind }>().type;
  protected readonly backspace = backspaceOutline;

  protected readonly expression = signal('');
  protected readonly display = computed(() => this.expression().replaceAll('*', '×'));

  constructor() {
    inject(DestroyRef).onDestroy(inject(DeviceKeys).type((key) => this.typed(key)));
  }

  protected input(key: string): void {
    this.expression.update((expression) => press(expression, key));
  }

  protected multOrDiv(operation: 'mult' | 'div'): void {
    this.input(operation === 'mult' ? '*' : '/');
  }

  protected del(): void {
    this.expression.update((expression) => expression.slice(0, -1));
  }

  /** What can't be evaluated stays as it is. */
  protected equal(): void {
    const value = evaluate(this.expression());
    if (value !== undefined) this.expression.set(digitsOf(AmountCalc.numberFormatter(value, this.kind)));
  }

  /** Nothing entered is 0, unless the key has come up under a finger that tapped the cell twice. */
  protected dismiss(): void {
    if (!this.expression() && this.overlays.isUnread()) return;
    const value = confirmed(this.expression());
    if (value !== undefined) void this.dialog.dismiss(AmountCalc.numberFormatter(value, this.kind));
  }

  private typed(key: string): void {
    if (key === 'Enter') this.dismiss();
    else if (key === 'Backspace') this.del();
    else if (key === '=') this.equal();
    else if (/[-+*/.\d]/.test(key)) this.input(key);
  }
}
