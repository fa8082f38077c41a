/*
 * Draws a page's title bar and turns its buttons into a changed favourite mark or a way out. The
 * mark is "1" for a favourite and empty otherwise, and it alone decides which star is shown. A
 * click only sets the model; a page that binds it two-way gets the new value, and storing it is
 * left to that page.
 */
import { Component, inject, input, model } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { close, star, starOutline } from 'ionicons/icons';
import { Navigation } from '../../services/navigation';

/** Title bar of a page: its title, a favourite star where the page wants one, and the way out. */
@Component({
  selector: 'menu-header',
  imports: [IonIcon],
  template: `
    <h1>{{ title() }}</h1>
    @if (!startOutlineHiddenYn()) {
      <button type="button" aria-label="즐겨찾기 추가" (click)="favorUpdate('1')">
        <ion-icon aria-hidden="true" [icon]="icons.starOutline" />
      </button>
    }
    @if (!startHiddenYn()) {
      <button type="button" aria-label="즐겨찾기 삭제" (click)="favorUpdate('')">
        <ion-icon aria-hidden="true" [icon]="icons.star" />
      </button>
    }
    <button type="button" aria-label="닫기" (click)="close()"><ion-icon aria-hidden="true" [icon]="icons.close" /></button>
  `,
  styleUrl: '../title-bar.css',
})
export class MenuHeader {
  private readonly navigation = inject(Navigation);

  readonly title = input('');
  readonly favoryn = model('');
  readonly favorHidden = input(false);

  protected readonly icons = { close, star, starOutline };

  /**
   * With "1" the outline star goes and the filled one stays; with an empty mark it is the other
   * way round. `favorHidden` takes both away.
   */
  startOutlineHiddenYn(): boolean {
    return this.favorHidden() || this.favoryn() === '1';
  }

  startHiddenYn(): boolean {
    return this.favorHidden() || this.favoryn() === '';
  }

  favorUpdate(favoryn: string): void {
    this.favoryn.set(favoryn);
  }

  close(): void {
    void this.navigation.leave();
  }
}
