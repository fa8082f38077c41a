import { Component, inject } from '@angular/core';
import type { DatetimeCustomEvent } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonDatetime } from '@ionic/angular/ion-datetime';
import { IonModalToken } from '@ionic/angular/ion-modal-token';

@Component({
  selector: 'tovi-calendar',
  imports: [IonButton, IonDatetime],
  template: `
    <ion-datetime presentation="date" locale="ko-KR" size="cover" [firstDayOfWeek]="0" (ionChange)="choose($event)" />
    <ion-button expand="full" fill="clear" (click)="dialog.dismiss()">닫기</ion-button>
  `,
})
export class Calendar {
  protected readonly dialog = inject(IonModalToken);

  protected choose({ detail }: DatetimeCustomEvent): void {
    void this.dialog.dismiss(String(detail.value).slice(0, 10));
  }
}
