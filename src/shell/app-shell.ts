import { Component, Injector, afterNextRender, computed, inject, signal, viewChild } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { IonNav } from '@ionic/angular/ion-nav';
import { MessageBox } from '../services/message-box';
import { Navigation } from '../services/navigation';
import { AutoLogin } from './auto-login';
import { LoadingOverlay } from './loading-overlay';
import { SideMenu } from './side-menu';

/** Root of the user interface: chooses the first page and frames every other. */
@Component({
  selector: 'tovi-app',
  imports: [IonApp, IonNav, LoadingOverlay, SideMenu],
  template: `
    <ion-app>
      @defer (when atHome()) {
        <tovi-side-menu [disabled]="!atHome()" />
      }
      <ion-nav id="pages" [swipeGesture]="false" />
    </ion-app>
    <tovi-loading-overlay />
  `,
})
export class AppShell {
  private readonly navigation = inject(Navigation);
  private readonly msgBox = inject(MessageBox);
  private readonly firstPage = inject(AutoLogin).isLogin();
  private readonly injector = inject(Injector);
  private readonly stack = viewChild.required(IonNav);

  /** The side menu belongs to the home page alone. */
  protected readonly atHome = computed(() => this.navigation.opened().at(-1)?.name === 'HomePage');

  constructor() {
    afterNextRender(async () => {
      this.navigation.use(this.stack());
      const { rootPage, message } = await this.firstPage;
      await this.navigation.setRoot(rootPage);
      void this.initLocalDB();
      if (message) await this.msgBox.show(message);
    });
  }

  /** After the first page: SQLite is bigger than everything that page needs. */
  private async initLocalDB(): Promise<void> {
    const { FavoriteMenuStore } = await import('../services/favorite-menu-store');
    await this.injector.get(FavoriteMenuStore).initLocalDB();
  }
}
