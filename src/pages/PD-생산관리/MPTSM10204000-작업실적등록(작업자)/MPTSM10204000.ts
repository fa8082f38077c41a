import { Component, inject, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { MenuHeader } from '../../../families/menu-header/menu-header';
import { ScanField } from '../../../families/scan-field/scan-field';
import { ApiPaths } from '../../../services/api-paths';
import { DbHelper } from '../../../services/db-helper';
import { Navigation } from '../../../services/navigation';
import type { WorkResultRow } from '../work-result';

/** A worker scans the release on the work sheet and sees what was last reported for it. */
@Component({
  selector: 'tovi-release-scan',
  imports: [IonButton, MenuHeader, ScanField],
  template: `
    <menu-header title="생산관리 ▶ 작업실적등록(작업자)" [favorHidden]="true" />
    <div class="caption">
      <h2>REL번호</h2>
    </div>
    <scan-field label="REL번호" placeholder="SCAN" [typed]="true" (scanned)="confirm()" />
    <footer>
      <ion-button (click)="field().readWithCamera()">BARCODE</ion-button>
      <ion-button (click)="confirm()">확인</ion-button>
    </footer>
  `,
  styleUrls: ['../../../families/page.css', './MPTSM10204000.css'],
})
export class MPTSM10204000 {
  private readonly dbhelper = inject(DbHelper);
  private readonly navigation = inject(Navigation);
  protected readonly field = viewChild.required(ScanField);

  confirm(): void {
    this.field().hand((release) => this.open(release));
  }

  private async open(REL_NO: string): Promise<void> {
    const [result] = await this.dbhelper.select<WorkResultRow>(ApiPaths.PD_INV.PD_MFG_REL_SCAN, { REL_NO });
    // Whoever scans again waits for the later one.
    if (this.field().waiting() > 1) return;
    if (!result) return this.field().put(REL_NO);
    // He may have scanned while the page came up: the later one takes its place.
    if ((await this.navigation.push('MPTSM10204100', result)) && this.field().waiting() > 1) await this.navigation.pop();
  }
}
