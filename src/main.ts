import { provideAppInitializer, provideZonelessChangeDetection } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { systemAlert } from './device/system-alert';
import { loadAppSettings } from './services/app-settings';
import { PAGES } from './services/navigation';
import { AppShell } from './shell/app-shell';
import { pageRegistry } from './shell/page-registry';
import { provideIonic } from './shell/provide-ionic';

bootstrapApplication(AppShell, {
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
}).catch(() => systemAlert('앱을 시작할 수 없습니다. 네트워크를 확인하고 다시 시작하시기 바랍니다.'));
