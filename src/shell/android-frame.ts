import { Injectable, inject } from '@angular/core';
import { handheld } from '../device/handheld';
import { requestPermissions } from '../device/permissions';
import { BackButton } from './back-button';
import { scrollTo } from './keyboard-shift';

/** Takes over from Android what the app does in its own way. */
@Injectable({ providedIn: 'root' })
export class AndroidFrame {
  private readonly backButton = inject(BackButton);

  install(view: HTMLElement): void {
    void handheld.hideStatusBar();
    void handheld.onBackButton(() => this.backButton.press());
    void requestPermissions();
    scrollTo(view);
  }

  hideSplashScreen(): void {
    void handheld.hideSplashScreen();
  }
}
