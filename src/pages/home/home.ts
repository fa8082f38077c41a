import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { MenuController } from '@ionic/angular/menu-controller';
import { chevronDown, chevronForward, menu, star, starOutline } from 'ionicons/icons';
import { FavoriteMenuStore, type MenuGroup, type MenuItem } from '../../services/favorite-menu-store';
import { DialogPageNames } from '../../services/help-dialog-types';
import { Navigation } from '../../services/navigation';

/** The menu from which every business page is opened. */
@Component({ selector: 'tovi-home', imports: [IonContent, IonIcon], templateUrl: './home.html', styleUrl: './home.css' })
export class Home {
  private readonly store = inject(FavoriteMenuStore);
  private readonly navigation = inject(Navigation);
  private readonly menus = inject(MenuController);

  /** Favourites first. Groups and entries are changed in place: a starred entry is one record in two groups. */
  readonly pages = signal<MenuGroup[]>([]);

  protected readonly icons = { chevronDown, chevronForward, menu, star, starOutline };

  constructor() {
    void this.showMenu();
  }

  toggleMenu(): void {
    void this.menus.toggle('myMenu');
  }

  toggleGroup(group: MenuGroup): void {
    group.isShow = !group.isShow;
    this.redraw();
  }

  async favorUpdate(item: MenuItem, favoryn: string): Promise<void> {
    const isStored = await this.store.updateData(item, favoryn);
    if (!isStored || item.favoryn === favoryn) return;
    const [favorites] = this.pages();
    item.favoryn = favoryn;
    if (favoryn === '1') favorites.menu.push(item);
    else favorites.menu = favorites.menu.filter(({ title }) => title !== item.title);
    this.redraw();
  }

  /** The server's menu may also name a dialog. */
  openPage(name: string): void {
    const isDialog = Object.values<string>(DialogPageNames).includes(name);
    void (isDialog ? this.navigation.openDialog(name) : this.navigation.push(name));
  }

  private async showMenu(): Promise<void> {
    const { pages, favorites } = await this.store.getData();
    this.pages.set(pages);
    setTimeout(() => this.warmUp(), 300);
    const stored = await favorites;
    // Another one may have been starred meanwhile.
    pages[0].menu.unshift(...stored);
    this.redraw();
  }

  /** Most of a page's code is the grid that nearly all of them share. It loads while the user looks for an entry. */
  private warmUp(): void {
    const [first] = this.pages().flatMap(({ menu }) => menu);
    if (first) void this.navigation.preload(first.component);
  }

  private redraw(): void {
    this.pages.update((pages) => [...pages]);
  }
}
