import { Component, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { DlgHeader } from '../dlg-header/dlg-header';

/** A small form in a dialog: title, fields, and a footer to save or close. */
@Component({
  selector: 'form-dialog',
  imports: [DlgHeader, IonButton, IonContent, IonFooter],
  template: `
    <dlg-header [title]="title()" />
    <ion-content><ng-content /></ion-content>
    <ion-footer>
      <ion-button [disabled]="isSaving()" (click)="confirm()">저장</ion-button>
      <ion-button fill="outline" (click)="close()">닫기</ion-button>
    </ion-footer>
  `,
  styleUrl: './form-dialog.css',
})
export class FormDialog {
  private readonly dialog = inject(IonModalToken);

  readonly title = input.required<string>();
  /** Runs once at a time: a second press of the button before the reply must not send the form again. */
  readonly save = input.required<() => Promise<unknown>>();

  protected readonly isSaving = signal(false);

  protected async confirm(): Promise<void> {
    if (this.isSaving()) return;
    this.isSaving.set(true);
    await this.save()();
    this.isSaving.set(false);
  }

  protected close(): void {
    void this.dialog.dismiss();
  }
}
