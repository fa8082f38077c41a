import { Component, ElementRef, Injector, afterNextRender, computed, inject, viewChild } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { IonNav } from '@ionic/angular/ion-nav';
import { fetchPageCode } from '../device/page-code';
import { isAndroid } from '../device/platform';
import { DeviceKeys } from '../services/device-keys';
import { MessageBox } from '../services/message-box';
import { Navigation } from '../services/navigation';
import { Overlays } from '../services/overlays';
import { UserSession } from '../services/user-session';
import { AutoLogin } from './auto-login';
import { keepBackKey } from './browser-back-key';
import { LoadingOverlay } from './loading-overlay';
import { Notice } from './notice';
import { ignoreSecondTaps } from './second-tap';
import { SideMenu } from './side-menu';
import { keepTypedFieldInView } from './typed-field';

/** Root of the user interface: prepares the device, chooses the first page and frames every other. */
@Component({
  selector: 'tovi-app',
  imports: [IonApp, IonNav, LoadingOverlay, Notice, SideMenu],
  template: `
    <ion-app #view>
      <tovi-side-menu [disabled]="!isHome()" />
      <ion-nav id="pages" [swipeGesture]="false" />
      <tovi-loading-overlay />
    </ion-app>
    <tovi-notice />
  `,
})
export class AppShell {
  private readonly navigation = inject(Navigation);
  private readonly msgBox = inject(MessageBox);
  private readonly injector = inject(Injector);
  private readonly firstPage = inject(AutoLogin).isLogin();
  private readonly stack = viewChild.required(IonNav);
  private readonly view = viewChild.required('view', { read: ElementRef });

  /** The side menu belongs to the home page alone. */
  protected readonly isHome = computed(() => this.navigation.opened().at(-1)?.name === 'HomePage');

  constructor() {
    const overlays = inject(Overlays);
    ignoreSecondTaps(() => overlays.shownAt);
    keepTypedFieldInView();
    inject(DeviceKeys).listen();
    // When another user, or another company, is signed in beside, what is entered here would still be booked for the one before.
    addEventListener('storage', ({ key, newValue }) => {
      const isSignIn = (key === 'CORP_CODE' || key === 'ID_USER') && newValue;
      if (isSignIn && newValue !== UserSession[key]) location.reload();
    });
    afterNextRender(() => void this.start());
  }

  private async start(): Promise<void> {
    const frame = this.initializeApp();
    this.navigation.use(this.stack());
    const { rootPage, message } = await this.firstPage;
    await this.navigation.setRoot(rootPage);
    const device = await frame;
    if (device) device.hideSplashScreen();
    else keepBackKey(this.injector);
    void this.initLocalDB();
    fetchPageCode().catch((error) => console.warn('Page code:', error));
    if (message) await this.msgBox.show(message);
  }

  /** Only a device has much to prepare; a browser never loads that. */
  private async initializeApp() {
    if (!isAndroid()) return undefined;
    const { AndroidFrame } = await import('./android-frame');
    const frame = this.injector.get(AndroidFrame);
    frame.install(this.view().nativeElement);
    return frame;
  }

  /** Not before the first page can be used: SQLite is bigger than everything that page needs. */
  private async initLocalDB(): Promise<void> {
    const { FavoriteMenuStore } = await import('../services/favorite-menu-store');
    await this.injector.get(FavoriteMenuStore).initLocalDB();
  }
}
