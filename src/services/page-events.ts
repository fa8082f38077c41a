import { type DestroyRef, Injectable } from '@angular/core';

/** What one page tells another after it has closed. */
export type Topic = 'user:sendData' | 'user:recvData';

type Handler = (record: never) => void;

@Injectable({ providedIn: 'root' })
export class PageEvents {
  private readonly subscriptions = new Map<Topic, Map<object, Handler>>();

  /** Hands over the topic's next event. It is no longer waited for once the page waits anew, or is closed. */
  once<Record>(topic: Topic, page: DestroyRef, handler: (record: Record) => void): void {
    const handlers = this.subscriptions.get(topic) ?? new Map<object, Handler>();
    this.subscriptions.set(topic, handlers);
    if (!handlers.has(page)) page.onDestroy(() => handlers.delete(page));
    handlers.set(page, handler);
  }

  /** The record may take a while. It is for whoever waits now: who begins to wait meanwhile has opened another page. */
  async publish(topic: Topic, record: unknown): Promise<void> {
    const handlers = this.subscriptions.get(topic);
    const waiting = [...(handlers?.values() ?? [])];
    handlers?.clear();
    const told = await record;
    for (const handler of waiting) handler(told as never);
  }
}
