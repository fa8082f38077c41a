import { Component, afterNextRender, inject, viewChild } from '@angular/core';
import { IonApp, IonNav } from '@ionic/angular';
import { Navigation } from '../services/navigation';
import { LoadingOverlay } from './loading-overlay';

/** Root of the user interface. */
@Component({
  selector: 'tovi-app',
  imports: [IonApp, IonNav, LoadingOverlay],
  template: `
    <ion-app>
      <ion-nav id="pages" [swipeGesture]="false" />
    </ion-app>
    <tovi-loading-overlay />
  `,
})
export class AppShell {
  private readonly navigation = inject(Navigation);
  private readonly stack = viewChild.required(IonNav);

  constructor() {
    afterNextRender(() => {
      this.navigation.use(this.stack());
      void this.navigation.setRoot('LoginPage');
    });
  }
}
