import { Component, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { close } from 'ionicons/icons';

/** Title row of a dialog, with the way to leave it without a result. */
@Component({
  selector: 'dlg-header',
  imports: [IonIcon],
  template: `
    <h1>▶{{ title() }}</h1>
    <button type="button" aria-label="닫기" (click)="close()"><ion-icon aria-hidden="true" [icon]="closeIcon" /></button>
  `,
  styleUrl: '../../../families/title-bar.css',
})
export class DlgHeader {
  private readonly dialog = inject(IonModalToken);

  readonly title = input('');

  protected readonly closeIcon = close;

  close(): void {
    void this.dialog.dismiss();
  }
}
