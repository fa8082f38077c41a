import { Injectable, inject } from '@angular/core';
import { ApiPaths } from './api-paths';
import type { SettingsReply } from './env-settings';
import type { LookupRow } from './help-dialog-types';
import { HttpService, UNREADABLE } from './http-service';
import type { Outcome, Reply } from './reply';
import { type LoginRecord, UserSession } from './user-session';

/** A company that the user may enter. */
export type Company = LookupRow & { MEMB_BUSNPERS_NO: string };

/** What the server is asked about the user: id and password, the company, and whether a stored session still holds. */
@Injectable({ providedIn: 'root' })
export class UserService {
  private readonly httpApi = inject(HttpService);

  userCheck(ID_USER: string, PW_USER: string): Promise<Outcome<Reply<Company>>> {
    return this.httpApi.post(ApiPaths.USERCHECK, { ID_USER, PW_USER });
  }

  login(account: LoginRecord): Promise<Outcome<SettingsReply>> {
    return withSettings(this.httpApi.authPost(ApiPaths.LOGIN, account));
  }

  loginCheck(): Promise<Outcome> {
    return this.httpApi.authGet(ApiPaths.ISLOGIN);
  }

  /** Settings of the company that the user is signed in to. */
  envSelect(): Promise<Outcome<SettingsReply>> {
    const { MEMB_BUSNPERS_NO, CORP_CODE, ID_USER } = UserSession;
    return withSettings(this.httpApi.authGet(ApiPaths.ENV_SELECT, { MEMB_BUSNPERS_NO, CORP_CODE, ID_USER }));
  }
}

/** Whoever worked without the company's settings could book what they forbid. */
async function withSettings(request: Promise<Outcome<SettingsReply>>): Promise<Outcome<SettingsReply>> {
  const outcome = await request;
  const isEmpty = outcome.reply?.errorcode === '' && !outcome.reply.result?.[0]?.length;
  return isEmpty ? { failure: UNREADABLE } : outcome;
}
