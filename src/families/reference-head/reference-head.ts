import { Component, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { CommonService } from '../../services/common-service';
import { type DeclaredPage, openedPage } from '../../services/navigation';
import type { HeadDeclaration, HeadField, HeadTools } from '../document/document-declaration';
import { HeadForm } from '../document/head-form';
import { codeOf } from '../field-form/form-field';
import { MenuHeader } from '../menu-header/menu-header';
import { PageServices } from '../page-services';
import { Tabs } from '../tabs/tabs';

/** A page on which a document that is made from others gets its head. */
interface ReferenceHeadDeclaration<Head extends object> extends HeadDeclaration<Head> {
  title: string;
  /** What kind of document is made, where such ones are entered behind a tab. */
  labels?: readonly string[];
  open(row: void, common: CommonService): Head;
  /** Its month may have been closed since it was entered. */
  date: keyof Head & string;
  /** Asked of the date when the head goes on, where its field takes any. */
  acceptsDate?: HeadField<Head>['accepts'];
  /** The button that leads on, and where. */
  next: { label: string; page: string };
}

/** Nothing is saved here: the head goes on to the page that picks the lines, and stays for the next document. */
@Component({
  selector: 'tovi-reference-head',
  imports: [HeadForm, IonButton, MenuHeader, Tabs],
  template: `
    <menu-header [title]="page.title" [favorHidden]="true" />
    @if (page.labels; as labels) {
      <tovi-tabs [labels]="labels" />
    }
    <tovi-head-form [page]="page" [head]="head()" [tools]="this" (changed)="inputChange($event.changes)">
      @if (page.lineDefaults) {
        <div class="caption">
          <h2>품목정보</h2>
        </div>
      }
    </tovi-head-form>
    <footer>
      <ion-button expand="full" fill="clear" (click)="initControl()">초기화</ion-button>
      <ion-button expand="full" (click)="applyHelp()">{{ page.next.label }}</ion-button>
    </footer>
  `,
  styleUrls: ['../page.css', './reference-head.css'],
})
export class ReferenceHead<Head extends object> extends PageServices implements HeadTools<Head> {
  protected readonly page = openedPage().declaration as ReferenceHeadDeclaration<Head>;
  private readonly form = viewChild.required<HeadForm<Head>>(HeadForm);

  readonly head = signal(this.page.open(undefined, this.common));

  /** They come from the next page. */
  lines(): [] {
    return [];
  }

  protected inputChange(changes: Partial<Head>): void {
    this.head.update((head) => ({ ...head, ...changes }));
  }

  /** Starts over with the defaults. They may lie in a closed month: then another date is to be chosen. */
  async initControl(): Promise<void> {
    const { date, open } = this.page;
    const old = this.head();
    const head = open(undefined, this.common);
    this.head.set(head);
    const checked = this.page.head.flat().filter(({ accepts }) => accepts);
    const isOther = checked.some(({ name }) => codeOf(head[name]) !== codeOf(old[name]));
    if (isOther && !(await checked.find(({ name }) => name === date)?.accepts!(this, head)))
      this.inputChange({ [date]: '' } as Partial<Head>);
  }

  async applyHelp(): Promise<void> {
    const { date, acceptsDate, next } = this.page;
    if (!this.form().requireInputCheck() || !(await this.form().isAccepted(date, acceptsDate))) return;
    await this.navigation.push(next.page, this.head());
  }
}

/** Declared as the page that enters such a document by hand. What only a numbered document has to show is left out. */
export const referenceHeadPage = <Head extends object>(declaration: ReferenceHeadDeclaration<Head>): DeclaredPage => ({
  component: ReferenceHead,
  declaration: { ...declaration, head: declaration.head.map((row) => row.filter(({ control }) => control !== 'shown')) },
});
