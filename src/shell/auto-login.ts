import { Injectable, inject } from '@angular/core';
import { storage } from '../device/storage';
import { EnvSettings } from '../services/env-settings';
import { UserService } from '../services/user-service';
import { UserSession } from '../services/user-session';

/** How the app starts: its first page, and what the server had to say about it. */
export interface FirstPage {
  rootPage: 'HomePage' | 'LoginPage';
  message?: string;
}

/** Goes on with the stored session where the user chose so and the server still knows it. Anything else ends it. */
@Injectable({ providedIn: 'root' })
export class AutoLogin {
  private readonly userService = inject(UserService);

  async isLogin(): Promise<FirstPage> {
    storage.open();
    const { IS_AUTO_LOGIN, IS_LOGIN, TOKEN } = UserSession;
    if (IS_AUTO_LOGIN !== '1' || IS_LOGIN !== '1' || !TOKEN) return { rootPage: 'LoginPage' };

    const check = await this.userService.loginCheck();
    if (check.reply?.errorcode !== '') return this.endSession();

    const settings = await this.userService.envSelect();
    if (settings.reply?.errorcode !== '') return this.endSession(settings.reply?.errorMsg);

    EnvSettings.SetInfo(settings.reply);
    return { rootPage: 'HomePage' };
  }

  private endSession(message?: string): FirstPage {
    UserSession.TOKEN = '';
    UserSession.IS_LOGIN = '0';
    return { rootPage: 'LoginPage', message };
  }
}
