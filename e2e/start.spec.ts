import { confirmAlert, expect, openMenu, signIn, test } from './client.ts';

test('little has to load before the sign-in page can be used', async ({ page }) => {
  await page.addInitScript(() => {
    const observer = new MutationObserver(() => {
      if (!document.querySelector('[placeholder="User ID"]')) return;
      observer.disconnect();
      performance.mark('usable');
    });
    observer.observe(document, { childList: true, subtree: true });
  });
  await page.reload();
  await expect(page.getByPlaceholder('User ID')).toBeVisible();

  const { kilobytes, texts } = await page.evaluate(async () => {
    const usable = performance.getEntriesByName('usable')[0]!.startTime;
    const resources = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
    const code = resources.filter(({ name, responseEnd }) => /\.(js|css)$/.test(name) && responseEnd <= usable);
    const texts = await Promise.all(code.map(async ({ name }) => (await fetch(name)).text()));
    return { kilobytes: code.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0) / 1024, texts };
  });
  expect(kilobytes).toBeGreaterThan(50);
  expect(kilobytes).toBeLessThan(200);
  expect(texts.filter((text) => text.includes('ag-root'))).toEqual([]);
});

test('a page whose code did not come opens after the restart that is offered', async ({ page }) => {
  await page.getByRole('switch', { name: 'Auto Login' }).tap();
  await signIn(page);
  await page.route('**/chunk-*.js', (route) => route.abort());
  await openMenu(page, '생산관리', '작업실적입력');
  await expect(page.getByRole('alertdialog')).toBeVisible();
  await page.unroute('**/chunk-*.js');
  await confirmAlert(page, '다시 시작하시겠습니까?');
  await openMenu(page, '생산관리', '작업실적입력');
  await expect(page.getByRole('heading', { name: '작업실적입력' })).toBeVisible();
});

test('pages open where there is no connection', async ({ page, context }) => {
  await signIn(page);
  const missing = (): Promise<number> =>
    page.evaluate(async () => {
      const { files } = await (await fetch('content-files.json')).json();
      const chunks = Object.keys(files).filter((name) => name.startsWith('chunk-'));
      const isCached = (name: string) =>
        fetch(name, { cache: 'only-if-cached', mode: 'same-origin' }).then(
          ({ ok }) => ok,
          () => false,
        );
      return (await Promise.all(chunks.map(isCached))).filter((cached) => !cached).length;
    });
  await expect.poll(missing, { timeout: 60_000 }).toBe(0);
  await context.setOffline(true);
  await openMenu(page, '생산관리', '작업실적입력');
  await expect(page.getByRole('heading', { name: '작업실적입력' })).toBeVisible();
});
