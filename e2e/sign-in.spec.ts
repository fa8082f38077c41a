import { confirmAlert, expect, openMenu, signIn, test } from './client.ts';
import { enterNumber, hold, pickItem } from './documents.ts';

test('picks a company from the list and signs in', async ({ page }) => {
  await page.getByPlaceholder('User ID').fill('demo');
  await page.getByPlaceholder('Password').fill('demo');
  await page.getByRole('button', { name: '회사 찾기' }).tap();
  await page.getByText('한빛유통').tap();
  await expect(page.getByPlaceholder('Company')).toHaveValue('2000');
  await page.getByRole('button', { name: 'LOGIN' }).tap();
  await expect(page.getByRole('heading', { name: '메뉴' })).toBeVisible();
});

test('stays signed in over a restart until the user logs out', async ({ page }) => {
  await page.getByRole('switch', { name: 'Auto Login' }).tap();
  await signIn(page);
  await page.reload();
  await expect(page.getByRole('button', { name: '영업관리' })).toBeVisible();

  await page.getByRole('button', { name: '앱설정' }).tap();
  await page.getByRole('button', { name: 'LOGOUT' }).tap();
  await confirmAlert(page, '로그아웃 하시겠습니까?');
  for (const start of ['after the logout', 'after a restart']) {
    await expect(page.getByPlaceholder('User ID'), start).toHaveValue('demo');
    await expect(page.getByPlaceholder('Password'), start).toBeFocused();
    await expect(page.getByRole('switch', { name: 'Auto Login' }), start).toBeChecked();
    await page.reload();
  }
});

test('asks for a sign-in again when the server is out of reach at the start, but not in a window that is in use', async ({
  page,
  context,
  server,
}) => {
  await page.getByRole('switch', { name: 'Auto Login' }).tap();
  await signIn(page);
  const second = await context.newPage();
  await second.route(/login(-check)?$/, (route) => route.abort());
  await second.goto(server.url);
  await expect(second.getByPlaceholder('Password')).toBeFocused();
  await expect(second.getByRole('alertdialog')).toHaveCount(0);
  await second.keyboard.type('demo\n');
  await expect(second.getByPlaceholder('Company')).toBeFocused();
  await second.keyboard.type('1000\n');
  await expect(second.getByRole('alertdialog')).toBeVisible();

  // The company allows no more to be shipped than there is.
  await openMenu(page, '영업관리', '출고입력');
  await pickItem(page, 1, '참치캔');
  await enterNumber(page, 1, 'SALES_QTY', '9999');
  await confirmAlert(page, '(-)재고통제적용입니다.');
});

for (const [user, company] of [
  ['demo', '2000'],
  ['sales', '1000'],
]) {
  test(`books nothing for ${user} in ${company} who has signed in since in another window`, async ({ page, context, server }) => {
    await signIn(page);
    const second = await context.newPage();
    await second.goto(server.url);
    await signIn(second, user, company);
    await expect(page.getByPlaceholder('Password')).toBeFocused();
    await expect(second.getByRole('heading', { name: '메뉴' })).toBeVisible();
  });
}

test('signs in once, however often LOGIN is pressed until the menu is there', async ({ page }) => {
  let signIns = 0;
  page.on('request', (request) => (signIns += Number(request.url().endsWith('/users/login'))));
  const menu = await hold(page, '**/chunk-*.js');

  await page.getByPlaceholder('User ID').fill('demo');
  await page.getByPlaceholder('Password').fill('demo');
  await page.getByPlaceholder('Password').press('Enter');
  await page.getByPlaceholder('Company').fill('1000');
  const login = page.getByRole('button', { name: 'LOGIN' });
  const place = (await login.boundingBox())!;
  const answered = page.waitForResponse('**/users/login');
  await login.tap();
  await answered;
  await page.touchscreen.tap(place.x + 40, place.y + 20);
  await expect(page.getByRole('status')).toBeVisible();
  menu.release();
  await expect(page.getByRole('button', { name: '영업관리' })).toBeVisible();
  expect(signIns).toBe(1);
});

test('a mistyped password leaves only the password to type', async ({ page }) => {
  await page.getByPlaceholder('User ID').fill('demo');
  await page.getByPlaceholder('Password').fill('wrong');
  await page.getByPlaceholder('Password').press('Enter');
  await confirmAlert(page, '비밀번호가 올바르지 않습니다.');
  await expect(page.getByPlaceholder('Password')).toBeFocused();
  await page.keyboard.type('demo\n');
  await expect(page.getByPlaceholder('Company')).toBeFocused();
});

test('shows the picture that the user chose as the logo, after a restart too', async ({ page }) => {
  const logo = page.getByRole('button', { name: '로고 이미지 변경' });
  const width = () => logo.locator('img').evaluate((image: HTMLImageElement) => image.naturalWidth);
  await expect.poll(width).toBe(960);
  await logo.tap();
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: '갤러리' }).tap();
  await (await chooser).setFiles('public/assets/img/tovi_icon.png');
  await expect.poll(width).toBe(192);
  await page.reload();
  await expect.poll(width).toBe(192);
});
