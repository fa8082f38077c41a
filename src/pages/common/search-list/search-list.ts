import { Component, type OnInit, inject, input, output, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInfiniteScroll } from '@ionic/angular/ion-infinite-scroll';
import { IonInfiniteScrollContent } from '@ionic/angular/ion-infinite-scroll-content';
import { checkbox, ellipsisHorizontal, search, squareOutline } from 'ionicons/icons';
import { TextField } from '../../../families/text-field/text-field';
import { DbHelper } from '../../../services/db-helper';
import type { HelpDialogRequest, LookupRow } from '../../../services/help-dialog-types';
import { Navigation, pageParams } from '../../../services/navigation';
import { DlgHeader } from '../dlg-header/dlg-header';
import { LookupSearch } from './lookup-search';

/** What the search dialogs have in common: title, search bar, list, paging and the way to a row's details. */
@Component({
  selector: 'search-list',
  imports: [DlgHeader, IonContent, IonIcon, IonInfiniteScroll, IonInfiniteScrollContent, TextField],
  templateUrl: './search-list.html',
  styleUrl: './search-list.css',
})
export class SearchList implements OnInit {
  private readonly dbhelper = inject(DbHelper);
  private readonly navigation = inject(Navigation);

  /** The ticked rows, in a dialog where rows are ticked. */
  readonly ticked = input<ReadonlySet<LookupRow>>();
  readonly rowTap = output<LookupRow>();

  protected readonly request = pageParams<HelpDialogRequest>();
  protected readonly search = new LookupSearch(this.request, (params) => this.dbhelper.getHelpDialogData(params));
  protected readonly icons = { checkbox, ellipsisHorizontal, search, squareOutline };

  /**
   * The search bar has the focus from the start, for hardware keys and scanners; the soft keyboard would cover half of
   * the list, so it comes only when somebody taps the bar, and goes with the search.
   */
  protected readonly inputmode = signal<'none' | 'search'>('none');

  private isDetailCall = false;

  readonly itemsView = this.search.itemsView;

  ngOnInit(): void {
    void this.search.initializeItems();
  }

  protected searchItems(): void {
    this.inputmode.set('none');
    // Ticks live on the rows of a result: emptying the search text must not lose them.
    void this.search.searchItems(!!this.ticked());
  }

  protected tap(row: LookupRow): void {
    if (!this.isDetailCall) this.rowTap.emit(row);
  }

  protected async openHelpInfo(row: LookupRow): Promise<void> {
    this.isDetailCall = true;
    await this.navigation.openDialog('DetailInfotPage', { title: this.request.title, data: row });
    this.isDetailCall = false;
  }

  protected async doInfinite(scroll: HTMLIonInfiniteScrollElement): Promise<void> {
    await new Promise((resolve) => setTimeout(resolve, 1000));
    this.search.showMore();
    await scroll.complete();
  }
}
