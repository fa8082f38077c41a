import { type DestroyRef, Injectable } from '@angular/core';

/** What one page tells another after it has closed. */
export type Topic = 'user:sendData' | 'user:recvData';

type Handler = (record: never) => void;

/** Events between pages. A page has at most one subscription per topic: a new one replaces it, and it ends with its page. */
@Injectable({ providedIn: 'root' })
export class PageEvents {
  private readonly subscriptions = new Map<Topic, Map<object, Handler>>();

  subscribe<Record>(topic: Topic, page: DestroyRef, handler: (record: Record) => void): void {
    const handlers = this.subscriptions.get(topic) ?? new Map<object, Handler>();
    this.subscriptions.set(topic, handlers);
    if (!handlers.has(page)) page.onDestroy(() => handlers.delete(page));
    handlers.set(page, handler);
  }

  unsubscribe(topic: Topic, page: DestroyRef): void {
    this.subscriptions.get(topic)?.delete(page);
  }

  publish(topic: Topic, record: unknown): void {
    for (const handler of [...(this.subscriptions.get(topic)?.values() ?? [])]) handler(record as never);
  }
}
