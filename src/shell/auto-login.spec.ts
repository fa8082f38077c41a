/*
 * Plays through what may be stored at a start and how the server may answer, and expects the first
 * page, its message and the state left behind. Only `HttpService` is faked; session and settings
 * are the real shared objects, which outlive a case, so each case sets them first.
 */
import { TestBed } from '@angular/core/testing';
import { ApiPaths } from '../services/api-paths';
import { EnvSettings } from '../services/env-settings';
import { HttpService } from '../services/http-service';
import { UserSession } from '../services/user-session';
import { AutoLogin } from './auto-login';

const accepted = { reply: { errorcode: '', errorMsg: '', result: [[{ QTY_SCALE: '2' }], [], [{ BIZ_CD: '10' }], [], [{}]] } };
const refused = { reply: { errorcode: 'ERR_01', errorMsg: '사용이 중지된 회사입니다.', result: [] } };
/**
 * Accepted by its code but without settings: this has to end like a failed request, not on the
 * home page.
 */
const empty = { reply: { errorcode: '', errorMsg: '', result: null } };
const failed = { failure: '인터넷 연결을 확인하십시오.' };
const stored = { IS_AUTO_LOGIN: '1', IS_LOGIN: '1', TOKEN: 'abc' };

describe('AutoLogin', () => {
  // Nothing is asked unless the automatic-login choice, the login mark and the token are all
  // there. The settings are requested only after an accepted login check, and only their refusal
  // brings a message.
  it.each([
    // what is stored, login check, settings request → requests sent, first page, message
    [{ ...stored, IS_AUTO_LOGIN: '0' }, accepted, accepted, 0, 'LoginPage', undefined],
    [{ ...stored, IS_LOGIN: '0' }, accepted, accepted, 0, 'LoginPage', undefined],
    [{ ...stored, TOKEN: '' }, accepted, accepted, 0, 'LoginPage', undefined],
    [stored, refused, accepted, 1, 'LoginPage', undefined],
    [stored, failed, accepted, 1, 'LoginPage', undefined],
    [stored, accepted, refused, 2, 'LoginPage', '사용이 중지된 회사입니다.'],
    [stored, accepted, failed, 2, 'LoginPage', undefined],
    [stored, accepted, empty, 2, 'LoginPage', undefined],
    [stored, accepted, accepted, 2, 'HomePage', undefined],
  ])('starts with %j, %j and %j', async (session, check, settings, requests, rootPage, message) => {
    Object.assign(UserSession, session, { ID_USER: 'demo' });
    EnvSettings.Clear();
    const authGet = vi.fn(async (path: string) => (path === ApiPaths.ISLOGIN ? check : settings));
    TestBed.configureTestingModule({ providers: [{ provide: HttpService, useValue: { authGet } }] });

    expect(await TestBed.inject(AutoLogin).isLogin()).toEqual({ rootPage, message });

    expect(authGet).toHaveBeenCalledTimes(requests);
    // A start that asked nothing leaves token and mark as stored. One that asked and still ends at
    // the login page has cleared them, even when only the connection failed.
    const ended = requests > 0 && rootPage === 'LoginPage';
    expect([UserSession.TOKEN, UserSession.IS_LOGIN]).toEqual(ended ? ['', '0'] : [session.TOKEN, session.IS_LOGIN]);
    expect([UserSession.ID_USER, UserSession.IS_AUTO_LOGIN]).toEqual(['demo', session.IS_AUTO_LOGIN]);
    // The values 2 and '10' come from the first and third list of the accepted reply; 4 and
    // undefined are what `Clear` leaves.
    expect([EnvSettings.QTY_SCALE, EnvSettings.USER_DEFAULT.BIZ_CD]).toEqual(rootPage === 'HomePage' ? [2, '10'] : [4, undefined]);
  });
});
