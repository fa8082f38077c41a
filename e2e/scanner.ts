import type { CDPSession, Page } from '@playwright/test';

type Send = CDPSession['send'];
type Delivery = (send: Send, code: string) => Promise<unknown>[];

const ENTER = { key: 'Enter', code: 'Enter', windowsVirtualKeyCode: 13, text: '\r' };

/** A scanner doesn't wait until the page has dealt with a key. */
const press = (send: Send, key: object, modifiers = 0): Promise<unknown>[] => [
  send('Input.dispatchKeyEvent', { type: 'keyDown', modifiers, ...key }),
  send('Input.dispatchKeyEvent', { type: 'keyUp', modifiers, ...key }),
];
const type = (send: Send, code: string, modifiers = 0): Promise<unknown>[] =>
  [...code].flatMap((key) =>
    press(send, { key, windowsVirtualKeyCode: key.toUpperCase().charCodeAt(0), ...(modifiers !== 1 && { text: key }) }, modifiers),
  );
const insert = (send: Send, text: string): Promise<unknown> => send('Input.insertText', { text });

/** How the scanners in use bring a code to the focused element, by their make and settings. */
export const deliveries: Record<string, Delivery> = {
  keys: (send, code) => [...type(send, code), ...press(send, ENTER)],
  'keys with Alt': (send, code) => [...type(send, code, 1), ...press(send, ENTER, 1)],
  'keys with Shift': (send, code) => [...type(send, code, 8), ...press(send, ENTER, 8)],
  'an Enter first': (send, code) => [...press(send, ENTER), ...type(send, code), ...press(send, ENTER)],
  'CR and LF': (send, code) => [...type(send, code), ...press(send, ENTER), ...press(send, ENTER)],
  'inserted text': (send, code) => [insert(send, code), ...press(send, ENTER)],
  'inserted text with its line end': (send, code) => [insert(send, `${code}\r\n`)],
  'inserted characters': (send, code) => [
    ...[...code].flatMap((text) => [
      send('Input.dispatchKeyEvent', { type: 'rawKeyDown', key: 'Unidentified', windowsVirtualKeyCode: 229 }),
      insert(send, text),
    ]),
    ...press(send, ENTER),
  ],
  'composed text': (send, code) => [
    ...[...code].map((_, index) =>
      send('Input.imeSetComposition', { text: code.slice(0, index + 1), selectionStart: index + 1, selectionEnd: index + 1 }),
    ),
    insert(send, code),
    ...press(send, ENTER),
  ],
};

/** Reads a label as the device's scanner does: at its own pace, however busy this machine is. */
export async function scan(page: Page, code: string, delivery = 'keys'): Promise<void> {
  const session = await page.context().newCDPSession(page);
  let timestamp = Date.now() / 1000;
  const send = ((method: 'Input.dispatchKeyEvent', event: object) =>
    session.send(method, { ...event, ...(method === 'Input.dispatchKeyEvent' && { timestamp: (timestamp += 0.0005) }) } as never)) as Send;
  await Promise.all(deliveries[delivery]!(send, code));
  await session.detach();
}
