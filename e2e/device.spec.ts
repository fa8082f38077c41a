import type { Page } from '@playwright/test';
import { cell, enterNumber, pickItem, swipeTo } from './documents.ts';
import { confirmAlert, expect, openMenu, signIn, test } from './client.ts';

/** Stands in for the native shell: notes what the client asks of the device, and speaks for its keys. */
function nativeShell(): void {
  const listeners: Record<string, (event: unknown) => void> = {};
  const calls: string[] = [];
  const plugins = { App: ['exitApp'], StatusBar: ['hide'], SplashScreen: ['hide'], Keyboard: [] };
  Object.assign(window, {
    androidBridge: {},
    device: { calls, say: (event: string, details: unknown) => void listeners[event]!(details) },
    Capacitor: {
      isNativePlatform: () => true,
      getPlatform: () => 'android',
      isPluginAvailable: () => false,
      PluginHeaders: Object.entries(plugins).map(([name, methods]) => ({
        name,
        methods: [{ name: 'addListener', rtype: 'callback' }, ...methods.map((method) => ({ name: method, rtype: 'promise' }))],
      })),
      nativePromise: async (plugin: string, method: string) => void calls.push(`${plugin}.${method}`),
      nativeCallback: async (
        _plugin: string,
        _method: string,
        { eventName }: { eventName: string },
        listener: (event: unknown) => void,
      ) => {
        listeners[eventName] = listener;
        return eventName;
      },
    },
  });
}

interface NativeShell {
  device: { calls: string[]; say(event: string, details?: unknown): void };
}

const say = (page: Page, event: string, details?: unknown): Promise<void> =>
  page.evaluate(([name, data]) => (window as unknown as NativeShell).device.say(name as string, data), [event, details]);

const calls = (page: Page): Promise<string[]> => page.evaluate(() => (window as unknown as NativeShell).device.calls);

test.beforeEach(async ({ page }) => {
  await page.addInitScript(nativeShell);
  await page.reload();
  await expect.poll(() => calls(page)).toEqual(['StatusBar.hide', 'SplashScreen.hide']);
});

test('the back button closes what is in front and asks before it ends the app', async ({ page }) => {
  await signIn(page);
  await openMenu(page, '영업관리', '수주입력');
  const title = page.getByRole('heading', { name: '영업관리 ▶ 수주입력' });
  await expect(title).toBeVisible();
  await say(page, 'backButton');
  await expect(title).toBeHidden();

  await say(page, 'backButton');
  await page.getByRole('button', { name: '취소' }).tap();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  expect(await calls(page)).not.toContain('App.exitApp');
  await say(page, 'backButton');
  await confirmAlert(page, '종료하시겠습니까?');
  await expect.poll(() => calls(page)).toContain('App.exitApp');
});

test('the back button leaves a document as its close button does', async ({ page, server }) => {
  await signIn(page);
  await openMenu(page, '영업관리', '수주수정');
  await page.getByRole('button', { name: '조회', exact: true }).tap();
  await page.getByText('주간 정기주문').tap();
  server.delay = 600;
  await enterNumber(page, 1, 'SO_QTY', '7');
  await page.getByRole('textbox', { name: '비고1' }).fill('오후 배송');
  await say(page, 'backButton');
  await expect(page.getByText('오후 배송')).toBeVisible();
  const stored = "SELECT SO_QTY FROM PM_SO_LINE JOIN PM_SO USING (CORP_CODE, SO_NO) WHERE MEMO = '오후 배송' AND ITM_LINE_NO = 1";
  expect(server.query(stored)).toEqual([{ SO_QTY: 7 }]);
});

test('the soft keyboard moves the view only while a cell is typed into', async ({ page }) => {
  await signIn(page);
  await openMenu(page, '영업관리', '수주입력');
  const top = () => page.locator('ion-app').evaluate((view) => view.getBoundingClientRect().top);
  await say(page, 'keyboardDidShow', { keyboardHeight: 200 });
  expect(await top()).toBe(0);

  await pickItem(page, 1, '참치캔');
  await swipeTo(page, 1, 'ETC');
  await cell(page, 1, 'ETC').dblclick();
  await say(page, 'keyboardDidShow', { keyboardHeight: 200 });
  expect(await top()).toBe(-200);
  await say(page, 'keyboardDidHide');
  expect(await top()).toBe(0);
});
