/*
 * Keeps a set of ticked rows beside the search list and closes with the codes and names of those
 * ticked. A tap on a row goes to toggle, and the set goes back to the list to be drawn. The button
 * passes in the rows on show, and dismiss picks the ticked ones from them.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import type { LookupRow } from '../../../services/help-dialog-types';
import { SearchList } from '../search-list/search-list';
import { multiLookupResult } from './multi-lookup-result';

/** Ticks any number of rows of a lookup. */
@Component({
  selector: 'tovi-multi-search',
  imports: [IonButton, IonFooter, SearchList],
  template: `
    <search-list #list [ticked]="ticked()" (rowTap)="toggle($event)" />
    <ion-footer>
      <ion-button expand="full" (click)="dismiss(list.itemsView())">확인</ion-button>
    </ion-footer>
  `,
  styles: `
    ion-button {
      --border-radius: 0;
      height: 52px;
      margin: 0;
    }
  `,
})
export class MultiSearch {
  private readonly dialog = inject(IonModalToken);

  protected readonly ticked = signal<ReadonlySet<LookupRow>>(new Set());

  protected toggle(row: LookupRow): void {
    // Builds a new set each time, because a signal compares by identity and would not report a
    // change inside the old one. Rows are matched as objects, not by code.
    this.ticked.update((ticked) => (ticked.has(row) ? new Set([...ticked].filter((other) => other !== row)) : new Set([...ticked, row])));
  }

  /** Only rows on show count. While no list is shown nothing has been chosen. */
  protected dismiss(itemsView: readonly LookupRow[] | undefined): void {
    // The order is that of the list, not of the ticking. A list with nothing ticked closes with
    // empty texts, but no list at all closes with undefined.
    void this.dialog.dismiss(itemsView && multiLookupResult(itemsView.filter((row) => this.ticked().has(row))));
  }
}
