import { computed, signal } from '@angular/core';
import { type HelpDialogParams, type HelpDialogRequest, HelpDialogTypes, type LookupRow } from '../../../services/help-dialog-types';

const scrollCnt = 15;

/**
 * The rows of a search dialog, without its screen. The server always gives a result whole; it is shown in pages, since a
 * slow device can't draw some thousand rows at once.
 */
export class LookupSearch {
  readonly searchQuery = signal('');

  /** What an empty search text shows. */
  private itemsCall: LookupRow[] = [];
  /** What is being paged through; undefined while no list is shown. */
  private readonly itemsFilter = signal<LookupRow[] | undefined>(undefined);
  /** Position of the next row to show. */
  private readonly startIndex = signal(scrollCnt);
  private searching: string | undefined;

  readonly itemsView = computed(() => this.itemsFilter()?.slice(0, this.startIndex()));
  readonly hasMore = computed(() => this.startIndex() < (this.itemsFilter()?.length ?? 0));

  constructor(
    private readonly request: HelpDialogRequest,
    private readonly load: (params: HelpDialogParams) => Promise<LookupRow[] | undefined>,
  ) {}

  async initializeItems(): Promise<void> {
    this.itemsCall = this.request.bindData ?? (await this.load(this.request.params)) ?? [];
    // Whoever is in a hurry has typed, or even found something, before the first list is here.
    if (this.itemsCall.length && !this.searchQuery().trim()) this.show(this.itemsCall);
  }

  /** The search text has changed. Companies are few and filtered here; anything else is hidden until the server is asked. */
  getItems(text: string): void {
    this.searchQuery.set(text);
    if (text.trim()) this.show(this.isCompanySearch() ? this.itemsCall.filter(holding(text)) : undefined);
    else if (this.itemsCall.length) this.show(this.itemsCall);
  }

  /** With `keepsResult` an emptied search text shows this result again, in place of the first load. */
  async searchItems(keepsResult = false): Promise<void> {
    const text = this.searchQuery();
    // Some scanners end with two Enters.
    if (this.isCompanySearch() || text === this.searching) return;
    this.searching = text;
    this.request.params.P_CODE = text;
    const rows = await this.load(this.request.params);
    if (text === this.searching) this.searching = undefined;
    // Somebody has typed on: these rows answer another question.
    if (text !== this.searchQuery()) return;
    if (rows && keepsResult) this.itemsCall = rows;
    this.show(rows);
  }

  showMore(): void {
    if (this.hasMore()) this.startIndex.update((index) => index + scrollCnt);
  }

  private isCompanySearch(): boolean {
    return this.request.title === HelpDialogTypes.CORP_CODE.title;
  }

  private show(rows: LookupRow[] | undefined): void {
    this.itemsFilter.set(rows);
    this.startIndex.set(scrollCnt);
  }
}

function holding(text: string): (row: LookupRow) => boolean {
  const wanted = text.toLowerCase();
  return ({ cd, nm }) => [cd, nm].some((value) => value.toLowerCase().includes(wanted));
}
