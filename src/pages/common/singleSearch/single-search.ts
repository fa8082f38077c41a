/*
 * Wraps the shared search list in a modal and closes the modal with the tapped row, which becomes
 * the modal's result; dismissing it otherwise isn't handled here.
 */
import { Component, inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import type { LookupRow } from '../../../services/help-dialog-types';
import { SearchList } from '../search-list/search-list';

/** Picks one row of a lookup. */
@Component({
  selector: 'tovi-single-search',
  imports: [SearchList],
  template: `
    <search-list (rowTap)="dismiss($event)" />
  `,
})
export class SingleSearch {
  private readonly dialog = inject(IonModalToken);

  protected dismiss(row: LookupRow): void {
    void this.dialog.dismiss(row);
  }
}
