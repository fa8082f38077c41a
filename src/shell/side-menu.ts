import { Component, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonMenu } from '@ionic/angular/ion-menu';
import { MenuController } from '@ionic/angular/menu-controller';
import { lockClosed, logOut, sync } from 'ionicons/icons';
import { EnvSettings } from '../services/env-settings';
import { DialogPageNames } from '../services/help-dialog-types';
import { MessageBox } from '../services/message-box';
import { Navigation } from '../services/navigation';
import { UserService } from '../services/user-service';
import { UserSession } from '../services/user-session';

/** What concerns the app as a whole: its settings, the password, the way out. */
@Component({
  selector: 'tovi-side-menu',
  imports: [IonIcon, IonMenu],
  template: `
    <ion-menu menuId="myMenu" contentId="pages" [swipeGesture]="false" [disabled]="disabled()">
      <nav>
        <h2>앱설정</h2>
        <button type="button" (click)="envSync()">
          <ion-icon aria-hidden="true" [icon]="icons.sync" />
          환경설정 새로고침
        </button>
        <button type="button" (click)="changePw()">
          <ion-icon aria-hidden="true" [icon]="icons.lockClosed" />
          비밀번호 변경
        </button>
        <button type="button" class="logout" (click)="logout()">
          <ion-icon aria-hidden="true" [icon]="icons.logOut" />
          LOGOUT
        </button>
      </nav>
    </ion-menu>
  `,
  styleUrl: './side-menu.css',
})
export class SideMenu {
  private readonly userService = inject(UserService);
  private readonly msgBox = inject(MessageBox);
  private readonly navigation = inject(Navigation);
  private readonly menus = inject(MenuController);

  readonly disabled = input(false);

  protected readonly icons = { lockClosed, logOut, sync };

  protected async envSync(): Promise<void> {
    await this.menus.close('myMenu');
    this.msgBox.showLoading(this.msgBox.loadType.SELECT);
    const { reply, failure } = await this.userService.envSelect();
    this.msgBox.closeLoading();
    if (reply?.errorcode !== '') return this.msgBox.show(failure ?? reply!.errorMsg);
    EnvSettings.SetInfo(reply);
    await this.msgBox.show('완료되었습니다.');
  }

  protected async changePw(): Promise<void> {
    await this.menus.close('myMenu');
    await this.navigation.openDialog(DialogPageNames.PasswdChangePage);
  }

  protected async logout(): Promise<void> {
    if (!(await this.msgBox.comfirmAlert('로그아웃 하시겠습니까?'))) return;
    this.initStorage();
    await this.navigation.setRoot('LoginPage');
  }

  private initStorage(): void {
    UserSession.Clear();
    EnvSettings.Clear();
  }
}
