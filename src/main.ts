import { provideAppInitializer, provideZonelessChangeDetection } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { loadAppSettings } from './services/app-settings';
import { PAGES } from './services/navigation';
import { AppShell } from './shell/app-shell';
import { pageRegistry } from './shell/page-registry';
import { provideIonic } from './shell/provide-ionic';

void bootstrapApplication(AppShell, {
  providers: [
    provideZonelessChangeDetection(),
    provideIonic({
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
    provideAppInitializer(loadAppSettings),
    { provide: PAGES, useValue: pageRegistry },
  ],
});
