/*
 * Gives each mode of the opened declaration a tab and a stock list. A mode's position decides its
 * depth: index 0 searches at depth 1, index 1 at depth 2. All lists exist from the start and
 * `shown` merely hides the others, so changing tabs destroys nothing.
 */
import { Component, signal } from '@angular/core';
import { type DeclaredPage, openedPage } from '../../services/navigation';
import { MenuHeader } from '../menu-header/menu-header';
import { Tabs } from '../tabs/tabs';
import { StockList } from './stock-list';
import type { StockInquiryDeclaration } from './stock-inquiry-declaration';

/** What lies where: the same question in several modes, each more finely divided. Each keeps its criteria and what it found. */
@Component({
  selector: 'tovi-stock-inquiry',
  imports: [MenuHeader, StockList, Tabs],
  template: `
    <menu-header [title]="page.title" [favorHidden]="true" />
    <tovi-tabs [labels]="labels" [(shown)]="shown" />
    @for (mode of page.modes; track mode) {
      <tovi-stock-list [page]="page" [depth]="$index + 1" [hidden]="shown() !== $index" />
    }
  `,
  styleUrl: '../page.css',
})
export class StockInquiry {
  protected readonly page = openedPage().declaration as StockInquiryDeclaration;
  /**
   * Field initialisers run from top to bottom, so `page` must stay above this.
   */
  protected readonly labels = this.page.modes.map(({ label }) => label);
  protected readonly shown = signal(0);
}

export const stockInquiryPage = (declaration: StockInquiryDeclaration): DeclaredPage => ({ component: StockInquiry, declaration });
