import { storage } from '../device/storage';
import { EnvSettings } from './env-settings';
import { INIT_LOGO_PATH, UserSession } from './user-session';

describe('what the device remembers', () => {
  beforeEach(() => {
    localStorage.clear();
    storage.open();
  });

  it('has defaults for what was never stored and for what was emptied', () => {
    const read = () => [UserSession.LOGO_PATH, UserSession.TOKEN, EnvSettings.QTY_SCALE, EnvSettings.PJT_YN];
    expect(read()).toEqual([INIT_LOGO_PATH, '', 4, '']);
    Object.assign(UserSession, { LOGO_PATH: '' });
    EnvSettings.Clear();
    expect(read()).toEqual([INIT_LOGO_PATH, '', 4, '']);
    EnvSettings.QTY_SCALE = 0;
    expect(EnvSettings.QTY_SCALE).toBe(0);
  });

  it('takes each result set of the settings to its place', () => {
    const months = [{ BIZ_CD: '10', MAX_CLS_DT: '202601' }];
    const company = { QTY_SCALE: '2', SALES_UC_TYPE: 'S1' };
    const result = [[company], [], [{ SALES_UC_TYPE: 'S3', FACTORY_CD: null }], months, [{ SO_QC_YN: '1' }]];
    EnvSettings.PJT_YN = 'of the company before';
    EnvSettings.SetInfo({ errorcode: '', errorMsg: '', result });
    expect([EnvSettings.QTY_SCALE, EnvSettings.SALES_UC_TYPE, EnvSettings.SO_QC_YN, EnvSettings.PJT_YN]).toEqual([2, 'S1', '1', '']);
    expect([EnvSettings.USER_DEFAULT, EnvSettings.CLS_DATE, EnvSettings.BIZ_INFO]).toEqual([{ SALES_UC_TYPE: 'S3' }, months, []]);
  });

  it('lasts as long as the app where nothing can be stored', () => {
    const blocked = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
      throw new DOMException('', 'QuotaExceededError');
    });
    UserSession.CORP_CODE = '1000';
    expect(UserSession.CORP_CODE).toBe('1000');
    blocked.mockRestore();
    UserSession.CORP_CODE = '2000';
    expect([UserSession.CORP_CODE, localStorage.getItem('CORP_CODE')]).toEqual(['2000', '2000']);
  });

  it('is what the app started with, whatever another window stores', () => {
    Object.assign(UserSession, { TOKEN: 'abc' });
    localStorage.setItem('token', 'of another user');
    expect(UserSession.TOKEN).toBe('abc');
    storage.open();
    expect(UserSession.TOKEN).toBe('of another user');
  });

  it('forgets at the end of a session all but the user id, the automatic login and the logo', () => {
    const kept = { ID_USER: 'demo', IS_AUTO_LOGIN: '1', LOGO_PATH: '/corp_logo.png' };
    Object.assign(UserSession, kept, { MEMB_BUSNPERS_NO: '126', CORP_CODE: '1000', IS_LOGIN: '1', TOKEN: 'abc' });
    UserSession.Clear();
    expect(UserSession).toMatchObject({ ...kept, MEMB_BUSNPERS_NO: '', CORP_CODE: '', IS_LOGIN: '0', TOKEN: '' });
  });
});
