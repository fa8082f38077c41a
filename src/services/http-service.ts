import { Injectable } from '@angular/core';
import { network } from '../device/network';
import { ApiPaths } from './api-paths';
import { appSettings } from './app-settings';
import type { Outcome, Reply } from './reply';
import { UserSession } from './user-session';

/** A reply that doesn't hold what it should. */
export const UNREADABLE = '서버의 응답을 읽을 수 없습니다.';

/** The only road to the server. It neither repeats nor queues: each call is one request with one outcome. */
@Injectable({ providedIn: 'root' })
export class HttpService {
  authGet<R = Reply>(path: string, params: object = {}): Promise<Outcome<R>> {
    const query = new URLSearchParams(Object.entries(params).map(([name, value]) => [name, String(value ?? '')]));
    return this.send(query.size ? `${path}?${query}` : path, { headers: this.tokenHeader() });
  }

  post<R = Reply>(path: string, body: object): Promise<Outcome<R>> {
    return this.sendJson(path, body, {});
  }

  authPost<R = Reply>(path: string, body: object): Promise<Outcome<R>> {
    return this.sendJson(path, body, this.tokenHeader());
  }

  checkNetwork(): boolean {
    return network.isConnected();
  }

  private tokenHeader(): Record<string, string> {
    return { 'x-access-token': UserSession.TOKEN };
  }

  private sendJson<R>(path: string, body: object, headers: Record<string, string>): Promise<Outcome<R>> {
    return this.send(path, { method: 'POST', headers: { ...headers, 'content-type': 'application/json' }, body: JSON.stringify(body) });
  }

  private async send<R>(path: string, request: RequestInit): Promise<Outcome<R>> {
    if (!this.checkNetwork()) return { failure: '인터넷 연결을 확인하십시오.', unsent: true };
    try {
      const response = await fetch(`${ApiPaths.URL}/${path}`, {
        ...request,
        cache: 'no-store',
        signal: AbortSignal.timeout(1000 * appSettings.timeOut),
      });
      if (!response.ok) return { failure: `서버 오류입니다. (${response.status})` };
      const reply = await response.json();
      // Of a check only the rows count. Any other reply has to tell whether the request succeeded.
      if (typeof reply?.errorcode !== 'string' && !Array.isArray(reply?.result)) throw new SyntaxError();
      // A refusal without words is one all the same.
      reply.errorMsg ??= reply.errorcode ?? UNREADABLE;
      return { reply };
    } catch (error) {
      return { failure: describe(error) };
    }
  }
}

function describe(error: unknown): string {
  if (error instanceof DOMException && error.name === 'TimeoutError') return '서버에서 응답이 없습니다.';
  if (error instanceof SyntaxError) return UNREADABLE;
  return '서버에 연결할 수 없습니다.';
}
