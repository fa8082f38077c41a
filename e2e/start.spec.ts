import { expect, test } from './client.ts';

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
