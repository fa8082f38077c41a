/*
 * Lists the columns of one lookup row as plain text under its name and code, leaving out those
 * named in hidden. The row comes with the dialog's parameters and is read once at creation;
 * closing hands no value back.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { close } from 'ionicons/icons';
import type { LookupRow } from '../../../services/help-dialog-types';
import { pageParams } from '../../../services/navigation';

/** Columns that the pages work with; the user has no use for them. */
const hidden = ['cd', 'nm', 'nmview', 'checked', 'LOT_YN', 'DEPT_EMP_CD', 'UC'];

/** Every column of a lookup's row, to read before choosing. */
@Component({
  selector: 'tovi-detail-info',
  imports: [IonContent, IonIcon],
  template: `
    <header>
      <h1>◆{{ row.nm }}</h1>
      <button type="button" aria-label="닫기" (click)="close()"><ion-icon aria-hidden="true" [icon]="closeIcon" /></button>
    </header>
    <ion-content>
      <p>{{ row.cd }}</p>
      @for (field of fields; track field) {
        <p>{{ field }} : {{ row[field] || '' }}</p>
      }
    </ion-content>
  `,
  styleUrl: './detail-info.css',
})
export class DetailInfo {
  private readonly dialog = inject(IonModalToken);

  protected readonly row = pageParams<{ data: LookupRow }>().data;
  /**
   * Needs row to be initialized above it. Names are compared exactly, case included: a row with
   * cd, nm, STD and UC leaves only STD. The order is that of the row's own keys.
   */
  protected readonly fields = Object.keys(this.row).filter((field) => !hidden.includes(field));
  protected readonly closeIcon = close;

  protected close(): void {
    void this.dialog.dismiss();
  }
}
