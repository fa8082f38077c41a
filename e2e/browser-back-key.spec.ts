import { expect, openMenu, signIn, test } from './client.ts';
import { pickItem } from './documents.ts';

test.use({
  userAgent: 'Mozilla/5.0 (Linux; Android 13; PDA) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/140.0.0.0 Mobile Safari/537.36',
});

/** What a browser tells of the back key goes to the newest watcher. */
interface Browser {
  CloseWatcher: new () => { requestClose(): void };
  pressBack(): void;
}

test('the back key of a handheld closes one thing after the other and keeps the client open in its browser', async ({ page }) => {
  await page.addInitScript(() => {
    const browser = window as unknown as Browser;
    browser.CloseWatcher = class extends browser.CloseWatcher {
      constructor() {
        super();
        browser.pressBack = () => this.requestClose();
      }
    };
  });
  // What nobody has used yet was loaded only if the start saw to it.
  await page.route('**/content-files.json', (route) => route.abort());
  await page.reload();
  const back = (): Promise<void> => page.evaluate(() => (window as unknown as Browser).pressBack());

  await signIn(page);
  await openMenu(page, '영업관리', '수주입력');
  await pickItem(page, 1, '참치캔');
  const title = page.getByRole('heading', { name: '영업관리 ▶ 수주입력' });
  const dialog = page.getByRole('heading', { name: 'BARCODE' });
  await page.getByRole('button', { name: 'BARCODE(자동)' }).tap();
  await expect(dialog).toBeVisible();
  await page.context().setOffline(true);
  await back();
  await expect(dialog).toBeHidden();
  await expect(title).toBeVisible();
  await page.context().setOffline(false);
  await back();
  await expect(title).toBeHidden();
  await expect(page.getByRole('heading', { name: '메뉴' })).toBeVisible();
});
