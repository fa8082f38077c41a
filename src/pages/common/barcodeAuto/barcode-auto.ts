import { Component } from '@angular/core';
import { BarcodeEntry } from '../barcode-entry/barcode-entry';

/** Looks up every barcode at once, for scanning one after another. */
@Component({
  selector: 'barcode-auto',
  imports: [BarcodeEntry],
  template: `
    <barcode-entry #entry title="BARCODE(자동)" (scanned)="entry.add()" />
  `,
})
export class BarcodeAuto {}
