import { Injectable, inject } from '@angular/core';
import { ApiPaths } from './api-paths';
import type { HelpDialogParams, LookupRow } from './help-dialog-types';
import { HttpService } from './http-service';
import { MessageBox } from './message-box';
import type { Outcome, Reply } from './reply';
import { UserSession } from './user-session';

/** The road from a page to the server: adds the company to every request and gives each kind of call one way to report. */
@Injectable({ providedIn: 'root' })
export class DbHelper {
  private readonly httpApi = inject(HttpService);
  private readonly messageBox = inject(MessageBox);

  private readonly saving = new Set<Promise<unknown>>();

  /** Rows of a list. Every failure has been shown when it returns; an empty list may come with `emptyMessage` (null: none). */
  async select<Row>(path: string, params: object, emptyMessage: string | null = ''): Promise<Row[]> {
    return (await this.find<Row>(path, params, emptyMessage)) ?? [];
  }

  /** As `select`, for callers that must tell "nothing there" from "couldn't be asked": undefined is the latter. */
  async find<Row>(path: string, params: object, emptyMessage: string | null = ''): Promise<Row[] | undefined> {
    const { reply } = await this.ask<Row>(path, params, emptyMessage);
    return reply?.errorcode === '' ? (reply.result ?? []) : undefined;
  }

  /** The whole outcome of `find`, for callers that a refusal doesn't stop, only a reply that never came. */
  async ask<Row>(path: string, params: object, emptyMessage: string | null = ''): Promise<Outcome<Reply<Row>>> {
    const outcome = await this.read<Row>(path, params);
    const { reply, failure } = outcome;
    if (reply?.errorcode !== '') void this.messageBox.show(failure ?? reply!.errorMsg);
    else if (!reply.result?.length && emptyMessage !== null) {
      void this.messageBox.show(emptyMessage || '조회조건을 만족하는 데이터가 존재하지 않습니다.');
    }
    return outcome;
  }

  /** Undefined when there is nothing to choose from; the user has read and closed the message by then. */
  async getHelpDialogData(params: HelpDialogParams): Promise<LookupRow[] | undefined> {
    const { reply, failure } = await this.read<LookupRow>(ApiPaths.HELPDIALOG, params);
    if (reply?.errorcode === '' && reply.result?.length) return reply.result;
    await this.messageBox.show(reply?.errorcode === '' ? '조회된 데이터가 존재하지 않습니다.' : (failure ?? reply!.errorMsg));
    return undefined;
  }

  /** The caller judges the reply and shows its own messages. */
  getBarcodeData<Row>(params: HelpDialogParams): Promise<Outcome<Reply<Row>>> {
    return this.read(ApiPaths.HELPDIALOG, params);
  }

  checkStatus<Row>(path: string, params: object): Promise<Outcome<Reply<Row>>> {
    return this.httpApi.authGet(path, withCompany(params));
  }

  save<Row>(path: string, body: object): Promise<Outcome<Reply<Row>>> {
    const outcome = this.httpApi.authPost<Reply<Row>>(path, withCompany(body));
    this.saving.add(outcome);
    void outcome.finally(() => this.saving.delete(outcome));
    return outcome;
  }

  /** Resolves when every save has been answered. */
  async saved(): Promise<void> {
    while (this.saving.size) await Promise.all(this.saving);
  }

  private async read<Row>(path: string, params: object): Promise<Outcome<Reply<Row>>> {
    this.messageBox.showLoading(this.messageBox.loadType.SELECT);
    const outcome = await this.checkStatus<Row>(path, params);
    this.messageBox.closeLoading();
    return outcome;
  }
}

/** Writes into the caller's own record: a grid row goes on with what went out. */
const withCompany = (record: object): object =>
  Object.assign(record, { MEMB_BUSNPERS_NO: UserSession.MEMB_BUSNPERS_NO, CORP_CODE: UserSession.CORP_CODE });
