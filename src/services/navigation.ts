import { Injectable, InjectionToken, type Type, inject, signal } from '@angular/core';
import type { IonNav } from '@ionic/angular/ion-nav';
import { ModalController } from '@ionic/angular/modal-controller';
import { MessageBox } from './message-box';
import { Overlays } from './overlays';

/** A page of a family: the family's component and what this page declares. */
export interface DeclaredPage {
  component: Type<unknown>;
  declaration: unknown;
}

/** Every page and dialog by its name, loaded when it is first opened. */
export type PageRegistry = Readonly<Record<string, () => Promise<Type<unknown> | DeclaredPage>>>;
export const PAGES = new InjectionToken<PageRegistry>('PAGES');

/** A page or dialog on the screen. */
export interface OpenPage {
  name: string;
  params: unknown;
  declaration: unknown;
  /** Closes a dialog without a value; absent on a page. */
  dismiss?: () => Promise<unknown>;
  /** What a page does when it is to be left, and whether it goes at all; by itself it just goes. */
  leave?: () => Promise<unknown>;
}

interface PreparedPage {
  component: Type<unknown>;
  opened: OpenPage;
}

/** Nothing to go back to lies beneath these. */
export const FIRST_PAGES: readonly string[] = ['LoginPage', 'HomePage'];

/** Whoever has tapped and sees nothing for so long taps again, in milliseconds. */
const SLOW = 300;

/** Opens pages on the one navigation stack and dialogs above them, all by name. */
@Injectable({ providedIn: 'root' })
export class Navigation {
  private readonly pages = inject(PAGES);
  private readonly modals = inject(ModalController);
  private readonly messageBox = inject(MessageBox);
  private readonly overlays = inject(Overlays);
  private readonly open = signal<readonly OpenPage[]>([]);

  private stack!: IonNav;
  /** A page or dialog is opening or closing. */
  moving = false;

  /** What is on the screen, the one in front last. */
  readonly opened = this.open.asReadonly();

  /** The shell hands over its navigation stack once. */
  use(stack: IonNav): void {
    this.stack = stack;
  }

  /** Loads a page's code before anybody opens it. */
  async preload(name: string): Promise<void> {
    await this.pages[name]?.().catch(() => {});
  }

  /** Resolves with whether the page has opened: not when another one was on its way. */
  async push(name: string, params?: unknown): Promise<boolean> {
    let isOpened = false;
    await this.move(async () => {
      const page = await this.prepare(name, params);
      if (!page) return;
      isOpened = true;
      this.open.update((open) => [...open, page.opened]);
      await this.stack.push(page.component);
    });
    return isOpened;
  }

  pop(): Promise<void> {
    return this.move(async () => {
      // What is being typed is entered first.
      (document.activeElement as HTMLElement).blur();
      this.open.update((open) => open.slice(0, -1));
      await this.stack.pop();
    });
  }

  /** Leaves what is in front, as its close button and the back key do. */
  async leave(): Promise<void> {
    // A page would let go of its document, and stay.
    if (this.moving) return;
    const front = this.open().at(-1);
    await (front?.dismiss ?? front?.leave ?? (() => this.pop()))();
  }

  /** Replaces the whole stack by one page. */
  async setRoot(name: string): Promise<void> {
    const page = await this.prepare(name, undefined);
    if (!page) return;
    this.open.set([page.opened]);
    await this.stack.setRoot(page.component);
  }

  /** Resolves when the dialog has closed, with the value it closed with, if any. */
  openDialog<Result>(name: string, params?: unknown): Promise<Result | undefined> {
    return this.showDialog(() => this.prepare(name, params));
  }

  /** As `openDialog`, for a small dialog that belongs to one component and has no name of its own. */
  openSmallDialog<Result>(load: () => Promise<Type<unknown>>): Promise<Result | undefined> {
    const prepare = async (): Promise<PreparedPage | undefined> => {
      const component = await this.load(load);
      return component && { component, opened: { name: component.name, params: undefined, declaration: undefined } };
    };
    return this.showDialog(prepare, 'small');
  }

  private async showDialog<Result>(prepare: () => Promise<PreparedPage | undefined>, cssClass?: string): Promise<Result | undefined> {
    let closed: Promise<{ data?: Result }> | undefined;
    await this.move(async () => {
      const page = await prepare();
      if (!page) return;
      const { component, opened } = page;
      const modal = await this.modals.create({ component, backdropDismiss: false, cssClass });
      opened.dismiss = () => modal.dismiss();
      this.open.update((open) => [...open, opened]);
      closed = modal.onDidDismiss<Result>().finally(() => this.open.update((open) => open.filter((other) => other !== opened)));
      await this.overlays.present(modal);
      nameDialog(modal);
      // Whoever has keys types on: what comes before the focus would be missing.
      modal.querySelector<HTMLElement>('[data-first]')?.focus();
    });
    return (await closed)?.data;
  }

  /** A second tap while something is opening or closing opens or closes nothing more. */
  private async move(change: () => Promise<void>): Promise<void> {
    if (this.moving) return;
    this.moving = true;
    try {
      await change();
    } finally {
      this.moving = false;
    }
  }

  private async prepare(name: string, params: unknown): Promise<PreparedPage | undefined> {
    const load = this.pages[name];
    if (!load) {
      // The server's menu may be ahead of this client.
      await this.messageBox.show('준비 중인 화면입니다.');
      return undefined;
    }
    const page = await this.load(load);
    if (!page) return undefined;
    const { component, declaration } = 'component' in page ? page : { component: page, declaration: undefined };
    return { component, opened: { name, params, declaration } };
  }

  /** The first time a page is opened, its code may take a while to come, or not come at all. */
  private async load<Page>(load: () => Promise<Page>): Promise<Page | undefined> {
    let isShown = false;
    const slow = setTimeout(() => {
      isShown = this.messageBox.loading() === undefined;
      if (isShown) this.messageBox.showLoading();
    }, SLOW);
    const page = await load().catch((error) => console.warn(error));
    clearTimeout(slow);
    if (isShown) this.messageBox.closeLoading();
    if (page) return page;

    // A browser doesn't fetch the same code a second time before the client starts anew.
    const isAnew = await this.messageBox.comfirmAlert('화면을 불러올 수 없습니다. 인터넷 연결을 확인하십시오.<br>다시 시작하시겠습니까?');
    if (isAnew) location.reload();
    return undefined;
  }
}

/** Read out, a dialog has the name that its title shows. */
function nameDialog(modal: HTMLElement): void {
  modal.shadowRoot!.querySelector('[role=dialog]')!.ariaLabel = modal.querySelector('h1')!.textContent;
}

/** For a page's field initialisers: how it was opened. While it is being made, it is already the one in front. */
export const openedPage = (): OpenPage => inject(Navigation).opened().at(-1)!;

/** For a page's field initialisers: the parameter record that its opener gave. */
export const pageParams = <Params>(): Params => openedPage().params as Params;
