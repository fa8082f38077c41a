/*
 * Prepares the Android device in `install`, which needs the app's root element, and takes the
 * splash screen away in a separate call, which the app shell makes once the first page is set.
 */
import { Injectable, inject } from '@angular/core';
import { updateContent } from '../device/content-update';
import { handheld } from '../device/handheld';
import { requestPermissions } from '../device/permissions';
import { appSettings } from '../services/app-settings';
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
    // Nothing here is awaited, and a failed update is only logged, so the start goes on with the
    // content at hand.
    updateContent(`${appSettings.serverUrl}/www`, appSettings.updateKey).catch((error) => console.warn('Content update:', error));
  }

  hideSplashScreen(): void {
    void handheld.hideSplashScreen();
  }
}
