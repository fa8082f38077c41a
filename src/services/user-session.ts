import { storage } from '../device/storage';

export const INIT_LOGO_PATH = 'assets/img/tovi_logo.png';
export const CORP_LOGO_NM = 'corp_logo.png';

export interface LoginRecord {
  ID_USER: string;
  PW_USER: string;
  CORP_CODE: string;
  MEMB_BUSNPERS_NO: string;
}

/** The signed-in user of this window. Every field is written to the device's storage at once, for the next start. */
// prettier-ignore
export const UserSession = {
  get MEMB_BUSNPERS_NO() { return storage.read('MEMB_BUSNPERS_NO'); },
  set MEMB_BUSNPERS_NO(value) { storage.write('MEMB_BUSNPERS_NO', value); },

  get CORP_CODE() { return storage.read('CORP_CODE'); },
  set CORP_CODE(value) { storage.write('CORP_CODE', value); },

  get ID_USER() { return storage.read('ID_USER'); },
  set ID_USER(value) { storage.write('ID_USER', value); },

  get IS_LOGIN() { return storage.read('isLogin'); },
  set IS_LOGIN(value) { storage.write('isLogin', value); },

  get IS_AUTO_LOGIN() { return storage.read('isAutoLogin'); },
  set IS_AUTO_LOGIN(value) { storage.write('isAutoLogin', value); },

  get TOKEN() { return storage.read('token'); },
  set TOKEN(value) { storage.write('token', value); },

  get LOGO_PATH() { return storage.read('logoPath') || INIT_LOGO_PATH; },
  set LOGO_PATH(value) { storage.write('logoPath', value); },

  /** For a user who has yet to choose a company: until `SetInfo`, the next start goes on with the session that is stored. */
  HoldToken(token: string): void {
    storage.hold('token', token);
  },

  SetInfo({ MEMB_BUSNPERS_NO, CORP_CODE, ID_USER }: LoginRecord): void {
    Object.assign(UserSession, { TOKEN: UserSession.TOKEN, MEMB_BUSNPERS_NO, CORP_CODE, ID_USER });
  },

  /** Ends the session. The last user id, the automatic-login choice and the logo stay. */
  Clear(): void {
    Object.assign(UserSession, { MEMB_BUSNPERS_NO: '', CORP_CODE: '', IS_LOGIN: '0', TOKEN: '' });
  },
};
