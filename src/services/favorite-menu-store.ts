import { Injectable, inject } from '@angular/core';
import { ToastController } from '@ionic/angular/toast-controller';
import { database } from '../device/database';
import { ApiPaths } from './api-paths';
import { DbHelper } from './db-helper';
import { seedRows } from './favorite-menu-seed';
import { UserSession } from './user-session';

export interface MenuItem {
  /** Menu group that the entry belongs to. */
  module: string;
  title: string;
  /** Name of the page that the entry opens. */
  component: string;
  /** "1" for a favourite, else "". */
  favoryn: string;
}

export interface MenuGroup {
  module: string;
  menu: MenuItem[];
  isShow: boolean;
  isHidden: boolean;
}

interface MenuRight {
  MODULE_NM: string;
  MENU_NM: string;
  MENU_CD: string;
}

const modules = ['영업관리', '구매관리', '재고관리', '생산관리', 'SERIAL관리'];

/** Builds the home menu: what the server lets the user open, and the favourites that everybody on this device shares. */
@Injectable({ providedIn: 'root' })
export class FavoriteMenuStore {
  private readonly dbHelper = inject(DbHelper);
  private readonly toasts = inject(ToastController);

  /** Never fails: without its database the client works on, only without favourites. */
  async initLocalDB(): Promise<void> {
    try {
      // At one go: an entry that is starred in between would have two rows.
      await database.run(
        `CREATE TABLE IF NOT EXISTS FavorMenu (module NVARCHAR(10), title NVARCHAR(30), component NVARCHAR(30), favoryn NVARCHAR(1));
         INSERT INTO FavorMenu SELECT *, '' FROM (VALUES ${seedRows.map(() => '(?, ?, ?)').join()}) WHERE NOT EXISTS (SELECT 1 FROM FavorMenu)`,
        seedRows.flat(),
      );
    } catch (error) {
      console.error('Favourites database:', error);
    }
  }

  /** The favourites come by themselves: nobody waits for the database to open a page. */
  async getData(): Promise<{ pages: MenuGroup[]; favorites: Promise<MenuItem[]> }> {
    const stored = this.favorites();
    const rights = await this.rights();
    const groups = ['즐겨찾기', ...modules].map((module, index) => ({
      module,
      menu: [] as MenuItem[],
      isShow: false,
      isHidden: index > 0,
    }));
    for (const { MODULE_NM, MENU_NM, MENU_CD } of rights) {
      const group = groups.slice(1).find(({ module }) => module === MODULE_NM);
      if (!group) continue;
      group.menu.push({ module: MODULE_NM, title: MENU_NM, component: MENU_CD, favoryn: '' });
      group.isHidden = false;
    }
    const isGranted = ({ component }: MenuItem): boolean => rights.some(({ MENU_CD }) => MENU_CD === component);
    return { pages: groups, favorites: stored.then((favorites) => favorites.filter(isGranted)) };
  }

  /** Marks or unmarks an entry and tells the user; false when that failed. */
  async updateData({ module, title, component }: MenuItem, favoryn: string): Promise<boolean> {
    const action = favoryn === '1' ? '추가' : '삭제';
    try {
      // The server's menu may have entries that a new device doesn't get.
      await database.run("INSERT INTO FavorMenu SELECT ?1, ?2, ?3, '' WHERE NOT EXISTS (SELECT 1 FROM FavorMenu WHERE title = ?2)", [
        module,
        title,
        component,
      ]);
      await database.run('UPDATE FavorMenu SET favoryn = ? WHERE title = ?', [favoryn, title]);
      await this.toast(`즐겨찾기 ${action}되었습니다.`);
      return true;
    } catch {
      await this.toast(`즐겨찾기 ${action} 실패하였습니다.`);
      return false;
    }
  }

  private rights(): Promise<MenuRight[]> {
    return this.dbHelper.select(ApiPaths.MENU_SELECT, { ID_USER: UserSession.ID_USER }, 'ERP에서 PDA 권한정보를 확인하세요.');
  }

  private async favorites(): Promise<MenuItem[]> {
    try {
      return await database.run<MenuItem>("SELECT * FROM FavorMenu WHERE favoryn = '1'");
    } catch (error) {
      console.error('Favourites database:', error);
      return [];
    }
  }

  private async toast(message: string): Promise<void> {
    const toast = await this.toasts.create({ message, duration: 1000 });
    await toast.present();
  }
}
