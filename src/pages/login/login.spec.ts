/*
 * Drives the login page through its real fields and services, with only HTTP, message box,
 * navigation and company dialog replaced. The mock `post` answers the user check and `authPost`
 * the sign-in to a company. Each test calls `open` for a fresh page and mostly acts through its
 * `enter`, then reads the form, the focus and the mocks. `UserSession` and `EnvSettings` are
 * shared by all tests, so `beforeEach` clears and reopens the storage first.
 */
import { TestBed } from '@angular/core/testing';
import { storage } from '../../device/storage';
import { ApiPaths } from '../../services/api-paths';
import { ControlHelper } from '../../services/control-helper';
import { EnvSettings } from '../../services/env-settings';
import { HttpService } from '../../services/http-service';
import { MessageBox } from '../../services/message-box';
import { Navigation } from '../../services/navigation';
import { UserSession } from '../../services/user-session';
import { Login } from './login';

const companies = [
  { cd: '1000', nm: '한빛식품', MEMB_BUSNPERS_NO: '1268112345' },
  { cd: '2000', nm: '한빛유통', MEMB_BUSNPERS_NO: '6028154321' },
];
/**
 * An empty error code means success and gives an empty message too; any other code brings the one
 * refusal text that the tests look for.
 */
const reply = (errorcode: string, result: unknown[] = []) => ({
  reply: { errorcode, errorMsg: errorcode && '거절', result, token: 'abc' },
});

describe('Login', () => {
  const post = vi.fn();
  const authPost = vi.fn();
  const show = vi.fn(async () => {});
  const push = vi.fn(async () => {});
  const SetCorpDialog = vi.fn();

  async function open() {
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { post, authPost } },
        { provide: MessageBox, useValue: { show, loading: () => undefined, showLoading: () => {}, closeLoading: () => {} } },
        { provide: Navigation, useValue: { push } },
        { provide: ControlHelper, useValue: { SetCorpDialog } },
      ],
    });
    const fixture = TestBed.createComponent(Login);
    // Only an element in the document can take the focus, which `focused` reads from
    // `document.activeElement`.
    document.body.append(fixture.nativeElement);
    await fixture.whenStable();
    const page = fixture.componentInstance;
    const field = (label: string) => fixture.nativeElement.querySelector(`input[aria-label="${label}"]`) as HTMLInputElement;

    /** Types into a field and leaves it with Enter, as far as it gets until a person types on. */
    const enter = async (label: string, text: string) => {
      field(label).value = text;
      field(label).dispatchEvent(new Event('input'));
      await fixture.whenStable();
      field(label).dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
      // The page moves the focus in a `setTimeout`, so under fake timers nothing has the focus
      // until the clock is advanced. The async form also lets the mocked replies arrive in
      // between.
      await vi.advanceTimersByTimeAsync(100);
      await fixture.whenStable();
    };
    const focused = () => document.activeElement?.getAttribute('aria-label');
    return { page, field, enter, focused };
  }

  beforeEach(() => {
    // Only the timeout functions are faked; dates, intervals and promises go on for real.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    localStorage.clear();
    storage.open();
    post.mockResolvedValue(reply('', companies));
    authPost.mockResolvedValue(reply('', [[{ QTY_SCALE: '2' }], [], [{}], [], [{}]]));
  });
  afterEach(() => {
    vi.useRealTimers();
    // This also drops the replies that a test has set, which is why `beforeEach` sets the default
    // ones each time.
    vi.resetAllMocks();
    document.body.replaceChildren();
  });

  it('leads from field to field into the company', async () => {
    const { page, enter, focused } = await open();
    await enter('User ID', 'demo');
    expect(focused()).toBe('Password');
    await enter('Password', 'secret');
    expect(focused()).toBe('Company');
    // 3000 is not among the companies of the reply, so `canLogin` stays false and Enter sends
    // nothing.
    await enter('Company', '3000');
    expect([page.canLogin(), authPost.mock.calls.length]).toEqual([false, 0]);
    // Another window may have a session there.
    expect(localStorage.getItem('token')).toBe(null);
    page.isAutoLogin.set(true);
    await enter('Company', '2000');

    // The business number is that of the first company in the list, even though the second, 2000,
    // is chosen: it is filled in when the user check succeeds.
    const account = { ID_USER: 'demo', PW_USER: 'secret', CORP_CODE: '2000', MEMB_BUSNPERS_NO: '1268112345' };
    expect(authPost.mock.calls).toEqual([[ApiPaths.LOGIN, account]]);
    expect(push).toHaveBeenCalledWith('HomePage');
    expect(UserSession).toMatchObject({ TOKEN: 'abc', IS_LOGIN: '1', IS_AUTO_LOGIN: '1', CORP_CODE: '2000', ID_USER: 'demo' });
    // The reply carries the scale as the text '2'; the settings must hold a number.
    expect(EnvSettings.QTY_SCALE).toBe(2);
    expect(Object.values(localStorage)).toContain('abc');
    // The account handed to `UserSession.SetInfo` still contains the password, which must not
    // reach the storage along with the token.
    expect(Object.values(localStorage)).not.toContain('secret');
  });

  // The first two codes lead back to the id, ERR_03 empties the password, and any other code
  // leaves form and focus alone. The last row has no reply at all, just a failure text.
  it.each([
    // refusal, password afterwards, focus afterwards
    [reply('ERR_01'), 'secret', 'User ID'],
    [reply('ERR_02'), 'secret', 'User ID'],
    [reply('ERR_03'), '', 'Password'],
    [reply('ERR_99'), 'secret', undefined],
    [{ failure: '거절' }, 'secret', undefined],
  ])('stays locked after %j', async (outcome, password, focus) => {
    const { page, field, enter, focused } = await open();
    await enter('User ID', 'demo');
    // Enter in the id has already moved the focus to the password. Without the blur, a refusal
    // that moves no focus would look the same as one that leads there.
    (document.activeElement as HTMLElement).blur();
    post.mockResolvedValue(outcome);
    await enter('Password', 'secret');
    expect(show.mock.calls).toEqual([['거절']]);
    expect([field('Password').value, focused() ?? undefined]).toEqual([password, focus]);
    expect([page.isUserAuth(), field('Company').disabled]).toEqual([false, true]);
  });

  // In the second row the password is typed before any id: `handleLogin` empties it first, then
  // asks for the id, so both rows end with an empty password and no request.
  it.each([
    ['User ID', '', '아이디를 입력하세요.', 'User ID'],
    ['Password', 'secret', '아이디를 입력하세요.', 'User ID'],
  ])('asks for the id after Enter in %s', async (label, text, message, focus) => {
    const { field, enter, focused } = await open();
    await enter(label, text);
    expect(show.mock.calls).toEqual([[message]]);
    expect([focused(), field('Password').value]).toEqual([focus, '']);
    expect(post).not.toHaveBeenCalled();
  });

  it('wants another password checked anew', async () => {
    const { page, field, enter } = await open();
    await enter('User ID', 'demo');
    await enter('Password', 'secret');
    page.change('CORP_CODE', '1000');
    expect(page.canLogin()).toBe(true);
    post.mockResolvedValue(reply('ERR_03'));
    // Typing alone withdraws the user check and empties the company, before Enter sends the new
    // password; the refusal then keeps the company locked.
    await enter('Password', 'secret!');
    expect([page.canLogin(), field('Company').value, field('Company').disabled]).toEqual([false, '', true]);
  });

  it('goes by what was sent, whatever is typed until the reply comes', async () => {
    const { page, enter } = await open();
    await enter('User ID', 'demo');
    // The password changes while the check is under way. The reply belongs to 'secret', so neither
    // its approval nor its token may be taken over.
    post.mockImplementationOnce(async () => (page.change('PW_USER', 'secret2'), reply('', companies)));
    await enter('Password', 'secret');
    expect([page.isUserAuth(), UserSession.TOKEN]).toEqual([false, '']);

    await enter('Password', 'secret');
    // Here the form moves on to 2000 during the sign-in, but `doLogin` took its copy of the
    // account beforehand, so the session gets 1000.
    authPost.mockImplementationOnce(async () => (page.change('CORP_CODE', '2000'), reply('', [[{}], [], [{}], [], [{}]])));
    await enter('Company', '1000');
    expect(UserSession).toMatchObject({ IS_LOGIN: '1', CORP_CODE: '1000' });
  });

  it('checks the user before it offers the companies', async () => {
    const { page, enter } = await open();
    await enter('User ID', 'demo');
    await page.openHelpDialog();
    expect(show).toHaveBeenCalledWith('비밀번호를 입력하세요.');
    page.change('PW_USER', 'secret');
    // Holds for one call; the next check gets the accepting reply from `beforeEach` again.
    post.mockResolvedValueOnce(reply('ERR_99'));
    await page.openHelpDialog();
    expect(SetCorpDialog).not.toHaveBeenCalled();

    SetCorpDialog.mockResolvedValue(companies[1]);
    await page.openHelpDialog();
    expect(SetCorpDialog).toHaveBeenCalledWith(companies);
    expect([page.account().CORP_CODE, page.canLogin()]).toEqual(['2000', true]);
  });

  it('signs nobody in when the company refuses', async () => {
    const { page, enter } = await open();
    await enter('User ID', 'demo');
    await enter('Password', 'secret');
    // Plays a setting left by an earlier company. `doLogin` clears the settings before it asks the
    // server, so a refusal leaves them empty.
    EnvSettings.LOT_YN = '1';
    authPost.mockResolvedValue(reply('ERR_01'));
    await enter('Company', '1000');
    expect(show).toHaveBeenCalledWith('거절');
    expect([push.mock.calls.length, UserSession.IS_LOGIN, UserSession.CORP_CODE, EnvSettings.LOT_YN]).toEqual([0, '', '', '']);
    // The user check and the chosen company still stand, so another attempt needs no new input.
    expect(page.canLogin()).toBe(true);
  });
});
