/*
 * Shows a menu of three buttons, each opening the page MPMMS1011000 for one kind of document. The
 * kind travels as the page's parameter, and the opened page draws its headers and its query from
 * it.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { MenuHeader } from '../../../families/menu-header/menu-header';
import { Navigation } from '../../../services/navigation';
import type { SerialSlipKind } from '../serial-slip';

/** Whose goods get serial numbers. */
@Component({
  selector: 'tovi-serial-menu',
  imports: [IonButton, MenuHeader],
  template: `
    <menu-header title="SERIAL관리 ▶ SERIAL입출고처리" [favorHidden]="true" />
    <ion-button expand="block" fill="outline" (click)="callPopup('PM_PUR')">매입</ion-button>
    <ion-button expand="block" fill="outline" (click)="callPopup('PM_SALES')">매출</ion-button>
    <ion-button expand="block" fill="outline" (click)="callPopup('PM_RCV')">생산입고</ion-button>
  `,
  styleUrl: '../../../families/page.css',
  styles: `
    :host {
      justify-content: start;
    }

    ion-button {
      flex: none;
      height: 64px;
      margin: 20px 8% 0;
      font-size: 17px;
    }
  `,
})
export class MPMMS1010000 {
  private readonly navigation = inject(Navigation);

  /**
   * The kind has to be a key of slipKinds, because the opened page looks up its texts there:
   * 'PM_PUR' leads to the header '매입수량'.
   */
  callPopup(kind: SerialSlipKind): void {
    void this.navigation.push('MPMMS1011000', kind);
  }
}
