import { Component, inject, signal, viewChildren } from '@angular/core';
import type { DocumentLine } from '../../engine/document-kind';
import { MessageBox } from '../../services/message-box';
import { Navigation, openedPage } from '../../services/navigation';
import { PageEvents } from '../../services/page-events';
import { MenuHeader } from '../menu-header/menu-header';
import { Tabs } from '../tabs/tabs';
import type { DocumentDeclaration, DocumentTabsDeclaration, SheetDeclaration } from './document-declaration';
import { DocumentSheet } from './document-sheet';

/** The page on which a document is entered, or an existing one changed; or two documents, each behind a tab of its own. */
@Component({
  selector: 'tovi-document-form',
  imports: [DocumentSheet, MenuHeader, Tabs],
  templateUrl: './document-form.html',
  styleUrl: '../page.css',
})
export class DocumentForm<Head extends object, Line extends DocumentLine> {
  private readonly navigation = inject(Navigation);
  private readonly events = inject(PageEvents);
  private readonly messageBox = inject(MessageBox);

  private readonly opened = openedPage();
  protected readonly page = this.opened.declaration as DocumentDeclaration<Head, Line> | DocumentTabsDeclaration;
  protected readonly labels =
    'tabs' in this.page ? this.page.tabs.map(({ label }) => label) : (this.page.labels?.(this.opened.params) ?? []);
  protected readonly documents = ('tabs' in this.page ? this.page.tabs : [this.page]) as readonly SheetDeclaration<Head, Line>[];
  private readonly sheets = viewChildren<DocumentSheet<Head, Line>>(DocumentSheet);

  protected readonly shown = signal(0);

  constructor() {
    this.opened.leave = () => this.close();
  }

  /** Stays where something wasn't accepted. The list gets what the server holds. */
  async close(): Promise<void> {
    const refused = (await this.mayClose()).indexOf(false);
    if (refused >= 0) return this.shown.set(refused);
    const [head] = this.sheets().map((sheet) => sheet.leave());
    await this.navigation.pop();
    if (!('handBack' in this.page)) return;
    const { handBack } = this.page;
    await this.events.publish(
      'user:sendData',
      head!.then((accepted) => handBack?.(accepted)),
    );
  }

  /** All at once: what is refused in one document while another is waited for counts as well. */
  private async mayClose(): Promise<boolean[]> {
    const answers = this.sheets().map(async (sheet) => {
      const mayClose = await sheet.mayClose();
      // It has uncovered the screen, and others may still be waited for.
      this.messageBox.showLoading(this.messageBox.loadType.PROCESS);
      return mayClose;
    });
    const all = await Promise.all(answers);
    this.messageBox.closeLoading();
    return all;
  }
}
