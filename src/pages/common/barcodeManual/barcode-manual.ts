import { Component } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { BarcodeEntry } from '../barcode-entry/barcode-entry';

/** Takes a barcode and the number of boxes, and looks it up when the user says so. */
@Component({
  selector: 'barcode-manual',
  imports: [BarcodeEntry, IonButton],
  template: `
    <barcode-entry #entry title="BARCODE(수동)" (scanned)="qty.select()">
      <input #qty type="number" step="1" value="1" inputmode="decimal" aria-label="수량" (click)="qty.select()" />
      <ion-button (click)="entry.add(+qty.value)">추가</ion-button>
    </barcode-entry>
  `,
  styleUrl: './barcode-manual.css',
})
export class BarcodeManual {}
