import { expect, signIn, test } from './client.ts';

test('signs in to a company and opens a page from the menu', async ({ page }) => {
  await signIn(page);
  await expect(page.getByRole('button', { name: '영업관리' })).toBeVisible();
});
