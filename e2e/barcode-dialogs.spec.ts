import type { Locator, Page } from '@playwright/test';
import { confirmAlert, expect, openMenu, scan, signIn, test } from './client.ts';
import { cell } from './documents.ts';
import { stockIn } from './stock.ts';

const piece = { barcode: '8801470001076', item: 'KC101' };
const box = { barcode: '18801470001073', item: 'KC101' };
const sauce = { barcode: '8801470001779', item: 'JG211' };
const tuna = { barcode: '8801470003032', item: 'CN601' };
const unknown = { barcode: 'NO-SUCH-CODE', item: undefined };

const scanField = (page: Page): Locator => page.getByRole('textbox', { name: 'BARCODE' });

async function openDialog(page: Page, name: string, menu = '수주입력'): Promise<void> {
  await signIn(page);
  await openMenu(page, '영업관리', menu);
  await page.getByRole('button', { name }).tap();
  await expect(scanField(page)).toBeFocused();
}

/** Of all rows, in the order of the grid. */
async function items(page: Page): Promise<string[]> {
  // Tall enough for the grid to draw every row.
  await page.setViewportSize({ width: 360, height: 5000 });
  const rows = await page
    .locator('barcode-entry .ag-row')
    .evaluateAll((elements) =>
      elements.map((row) => ({ index: Number(row.getAttribute('row-index')), item: row.querySelector('[col-id="ITM_CD"]')!.textContent! })),
    );
  return rows.sort((one, other) => one.index - other.index).map(({ item }) => item);
}

test('keeps every scan, in order, though the server is slower than the scanner', async ({ page, server }) => {
  test.setTimeout(180_000);
  await openDialog(page, 'BARCODE(자동)');
  server.delay = 400;

  const scans = Array.from({ length: 100 }, (_, index) => (index % 40 === 39 ? unknown : [piece, piece, sauce, box][index % 4]!));
  for (const [index, { barcode }] of scans.entries()) {
    const next = page.waitForTimeout(300);
    await scan(page, barcode, index % 3 ? 'keys' : 'an Enter first');
    await next;
  }

  const found = scans.flatMap(({ item }) => item ?? []);
  await expect(page.locator(`barcode-entry [aria-rowcount="${found.length + 1}"]`)).toBeVisible({ timeout: 60_000 });
  await expect.poll(() => items(page)).toEqual(found);
  await expect(scanField(page)).toBeFocused();
});

test('a scan behind a message waits for nobody and answers nothing', async ({ page }) => {
  await openDialog(page, 'BARCODE(자동)');
  // There is no camera here.
  await page.getByRole('button', { name: 'BARCODE SCAN' }).tap();
  await expect(page.getByRole('alertdialog')).toContainText('카메라를 사용할 수 없습니다.');
  await scan(page, piece.barcode);
  await expect(cell(page, 1, 'ITM_CD')).toHaveText(piece.item);
  await confirmAlert(page, '카메라');
  await expect(scanField(page)).toBeFocused();
});

test('counts boxes by hand, and takes a scan for a barcode wherever it goes', async ({ page }) => {
  await openDialog(page, 'BARCODE(수동)');
  const count = page.getByRole('spinbutton', { name: '수량' });
  const add = page.getByRole('button', { name: '추가' });

  await scan(page, sauce.barcode);
  await expect(count).toBeFocused();
  // Another box instead of a count.
  await scan(page, box.barcode, 'an Enter first');
  await expect(count).toHaveValue('1');
  await count.fill('3');
  await add.tap();
  await expect(cell(page, 1, 'QTY')).toHaveText('36');

  await cell(page, 1, 'MINUS').tap();
  await expect(cell(page, 1, 'QTY')).toHaveText('35');
  await scan(page, piece.barcode);
  await add.tap();
  await expect(cell(page, 2, 'QTY')).toHaveText('3');
  await cell(page, 1, 'DELETE').tap();
  await expect(cell(page, 1, 'QTY')).toHaveText('3');

  await page.getByRole('button', { name: '확인' }).tap();
  await expect(cell(page, 1, 'ITM_CD')).toHaveText(piece.item);
});

test('lets items go only as far as the stock suffices', async ({ page, server }) => {
  const QTY = stockIn(server, 'W11', 'CN601');
  await openDialog(page, 'BARCODE(수동)', '출고입력');
  await scan(page, tuna.barcode);
  await page.getByRole('spinbutton', { name: '수량' }).fill(String(QTY + 1));
  await page.getByRole('button', { name: '추가' }).tap();
  await expect(cell(page, 1, 'ITM_CD')).toHaveText(tuna.item);

  await page.getByRole('button', { name: '확인' }).tap();
  await confirmAlert(page, '수불처리후 현재고[-1]');
  await cell(page, 1, 'MINUS').tap();
  await page.getByRole('button', { name: '확인' }).tap();
  await expect(page.getByRole('heading', { name: '출고입력' })).toBeVisible();
  await expect(cell(page, 1, 'SALES_QTY')).toHaveText(/^[\d,]+/);
});
