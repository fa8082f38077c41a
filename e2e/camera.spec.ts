import { chromiumPath } from '../tools/browser.ts';
import { expect, openMenu, scan, signIn, test } from './client.ts';
import { cell } from './documents.ts';

const camera = [
  '--use-fake-ui-for-media-stream',
  '--use-fake-device-for-media-stream',
  '--use-file-for-fake-video-capture=e2e/barcode.mjpeg',
];
test.use({ launchOptions: { executablePath: chromiumPath(), args: camera } });

test('reads a barcode with the camera, and goes on with the scanner', async ({ page }) => {
  await signIn(page);
  await openMenu(page, '영업관리', '수주입력');
  await page.getByRole('button', { name: 'BARCODE(자동)' }).tap();
  // The second half of a double tap comes before the camera has opened.
  await page.getByRole('button', { name: 'BARCODE SCAN' }).evaluate((button: HTMLElement) => (button.click(), button.click()));
  await expect(cell(page, 1, 'ITM_CD')).toHaveText('KC101');
  await scan(page, '8801470001779');
  await expect(cell(page, 2, 'ITM_CD')).toHaveText('JG211');
});
