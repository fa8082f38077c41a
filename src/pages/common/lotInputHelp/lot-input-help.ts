/*
 * Closes with a lot number that comes either from the lookup dialog or from the text field. Both
 * ways end in dismiss, which hands the text over as it is. The text field filters its input
 * through lotCharacters; a code picked in the lookup does not pass that filter.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TextField } from '../../../families/text-field/text-field';
import { ControlHelper } from '../../../services/control-helper';
import type { HelpDialogRequest } from '../../../services/help-dialog-types';
import { pageParams } from '../../../services/navigation';
import { DlgHeader } from '../dlg-header/dlg-header';
import { lotCharacters } from './lot-characters';

/** The lot number of a line: picked from the lots that exist, or typed. */
@Component({
  selector: 'tovi-lot-input-help',
  imports: [DlgHeader, IonButton, IonContent, TextField],
  template: `
    <dlg-header title="LOT NO." />
    <ion-content>
      <ion-button expand="block" (click)="openHelpDialog()">LOT NO. 조회</ion-button>
      <div class="entry">
        <text-field label="직접입력" [filter]="lotCharacters" [(value)]="lotno" />
        <ion-button (click)="dismiss(lotno())">확인</ion-button>
      </div>
    </ion-content>
  `,
  styleUrl: './lot-input-help.css',
})
export class LotInputHelp {
  private readonly controlhelper = inject(ControlHelper);
  private readonly dialog = inject(IonModalToken);

  /**
   * Handed on unchanged as the conditions of the lot lookup.
   */
  private readonly lotParam = pageParams<HelpDialogRequest>().params;
  protected readonly lotno = signal('');
  /**
   * The template reaches only members of the class, so the imported function needs a field.
   */
  protected readonly lotCharacters = lotCharacters;

  protected async openHelpDialog(): Promise<void> {
    const lot = await this.controlhelper.SetLotDialog(this.lotParam);
    // A lookup left without a choice keeps this dialog open, so a number can still be typed.
    if (lot) this.dismiss(lot.cd);
  }

  protected dismiss(lotno: string): void {
    // An empty text closes the dialog too, with ''. The caller can tell that from the close button
    // of the header, which hands over nothing.
    void this.dialog.dismiss(lotno);
  }
}
