import { type Injector, effect } from '@angular/core';
import { FIRST_PAGES, Navigation } from '../services/navigation';

/** How a browser hands over its device's back key. Older ones don't. */
declare class CloseWatcher extends EventTarget {
  destroy(): void;
}

/**
 * In the browser of a handheld the back key would leave the client, perhaps with a line still on its way. Above the menu it does what it does
 * in the app instead.
 */
export function keepBackKey(injector: Injector): void {
  if (!('CloseWatcher' in window) || !/Android/.test(navigator.userAgent)) return;
  const navigation = injector.get(Navigation);
  // When the key is pressed there may be no connection to load it over.
  import('./back-button').catch(() => {});
  let watcher: CloseWatcher | undefined;

  const watch = (): void => {
    watcher = new CloseWatcher();
    watcher.addEventListener('close', async () => {
      // It serves for one press.
      watch();
      const { BackButton } = await import('./back-button');
      await injector.get(BackButton).press();
    });
  };

  effect(
    () => {
      const front = navigation.opened().at(-1);
      const isAbove = !!front && !FIRST_PAGES.includes(front.name);
      if (isAbove && !watcher) watch();
      if (isAbove) return;
      watcher?.destroy();
      watcher = undefined;
    },
    { injector },
  );

  // To the browser this key is the same, but it ends what is being typed.
  addEventListener('keydown', (event) => event.key === 'Escape' && event.preventDefault(), { capture: true });
}
