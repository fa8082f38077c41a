import { provideZonelessChangeDetection } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { provideIonicAngular } from '@ionic/angular/provide';
import { isAndroid } from './device/platform';
import { appSettings, loadAppSettings } from './services/app-settings';
import { PAGES } from './services/navigation';
import { AppShell } from './shell/app-shell';
import { pageRegistry } from './shell/page-registry';

await loadAppSettings();

void bootstrapApplication(AppShell, {
  providers: [
    provideZonelessChangeDetection(),
    provideIonicAngular({
      // One look on every device, and no motion: a processor of this class needs its time for the work.
      mode: 'md',
      animated: false,
      rippleEffect: false,
      // The shell has its own rules for the back button and for the soft keyboard.
      hardwareBackButton: false,
      scrollAssist: false,
      scrollPadding: false,
      inputBlurring: false,
    }),
    { provide: PAGES, useValue: pageRegistry },
  ],
});

if (isAndroid()) {
  const { updateContent } = await import('./device/content-update');
  updateContent(`${appSettings.serverUrl}/www`, appSettings.updateKey).catch((error) => console.warn('Content update:', error));
}
