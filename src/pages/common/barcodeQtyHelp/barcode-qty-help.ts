/*
 * Turns the quantity handed to the dialog into editable text and closes with the number that text
 * stands for, rounded as a quantity. Keys of the device go through typed() to input, del or
 * dismiss, which share the expression signal. The shared expression helpers decide which key is
 * accepted and whether the text can be confirmed.
 */
import { Component, DestroyRef, inject, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { backspaceOutline } from 'ionicons/icons';
import { AmountCalc, NumberKind } from '../../../services/amount-calc';
import { DeviceKeys } from '../../../services/device-keys';
import { pageParams } from '../../../services/navigation';
import { DlgHeader } from '../dlg-header/dlg-header';
import { confirmed, press } from '../keypad/expression';
import { Tapped } from '../keypad/tapped';

/** The quantity of a scanned label: confirmed as it came, or typed anew. */
@Component({
  selector: 'barcode-qty-help',
  imports: [DlgHeader, IonIcon, Tapped],
  templateUrl: './barcode-qty-help.html',
  styleUrls: ['../keypad/keypad.css', './barcode-qty-help.css'],
})
export class BarcodeQtyHelp {
  private readonly dialog = inject(IonModalToken);

  /**
   * A missing quantity becomes an empty text, which is confirmed as 0.
   */
  protected readonly qty = String(pageParams<{ qty: number | string }>().qty ?? '');
  protected readonly backspace = backspaceOutline;

  protected readonly expression = signal(this.qty);
  /** The first key replaces the label's quantity, also what backspace has left of it. */
  private isFirst = true;

  constructor() {
    inject(DestroyRef).onDestroy(inject(DeviceKeys).type((key) => this.typed(key)));
  }

  protected input(key: string): void {
    // The key is tried on the old text before it may replace it. On "1.5" a "." is refused and
    // isFirst stays true, so a following 3 still replaces everything and gives 3. On "12" the "."
    // is accepted, becomes the whole text, and a following 5 makes ".5".
    const next = press(this.expression(), key);
    if (next === this.expression()) return;
    this.expression.set(this.isFirst ? key : next);
    this.isFirst = false;
  }

  protected del(): void {
    this.expression.update((expression) => expression.slice(0, -1));
  }

  /** What is no number can't be confirmed. */
  protected dismiss(): void {
    const value = confirmed(this.expression());
    if (value !== undefined) void this.dialog.dismiss(AmountCalc.numberFormatter(value, NumberKind.QTY));
  }

  private typed(key: string): void {
    if (key === 'Enter') this.dismiss();
    else if (key === 'Backspace') this.del();
    else if (/[.\d]/.test(key)) this.input(key);
  }
}
