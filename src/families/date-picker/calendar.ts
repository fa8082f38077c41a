import { Component, inject } from '@angular/core';
import { type DatetimeCustomEvent, IonButton, IonDatetime, IonModalToken } from '@ionic/angular';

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
