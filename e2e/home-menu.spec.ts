import type { Page } from '@playwright/test';
import { confirmAlert, expect, signIn, test } from './client.ts';

const group = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const entry = (page: Page, title: string) =>
  page.getByRole('listitem').filter({ has: page.getByRole('button', { name: title, exact: true }) });

async function star(page: Page, title: string): Promise<void> {
  await entry(page, title).getByRole('button', { name: '즐겨찾기 추가' }).tap();
  await expect(entry(page, title).getByRole('button', { name: '즐겨찾기 삭제' })).toBeVisible();
}

async function favorites(page: Page): Promise<string[]> {
  await group(page, '즐겨찾기').tap();
  await expect(page.getByRole('listitem').first()).toBeVisible();
  return page.getByRole('listitem').allInnerTexts();
}

test('favourites stay on the device, for everybody as far as their rights go', async ({ page, context, server }) => {
  await page.getByRole('switch', { name: 'Auto Login' }).tap();
  await signIn(page);
  await group(page, '재고관리').tap();
  await star(page, '재고조회');
  await star(page, '사용자기준정보');

  // A second window of the same browser has its turn at the same database.
  const second = await context.newPage();
  await second.goto(server.url);
  await group(second, '영업관리').tap();
  await star(second, '출고입력');

  await group(page, '영업관리').tap();
  await star(page, '수주입력');
  await page.reload();
  expect(await favorites(page)).toEqual(['수주입력', '출고입력', '재고조회', '사용자기준정보']);
  await entry(page, '출고입력').getByRole('button', { name: '즐겨찾기 삭제' }).tap();
  await expect(entry(page, '출고입력')).toHaveCount(0);

  await page.getByRole('button', { name: '앱설정' }).tap();
  await page.getByRole('button', { name: 'LOGOUT' }).tap();
  await confirmAlert(page, '로그아웃 하시겠습니까?');
  await signIn(page, 'sales');
  expect(await favorites(page)).toEqual(['수주입력']);
});

test('a user without rights is told so and finds no group but the favourites', async ({ page }) => {
  await signIn(page, 'guest');
  await confirmAlert(page, 'ERP에서 PDA 권한정보를 확인하세요.');
  await expect(page.locator('[aria-expanded]')).toHaveText(['즐겨찾기']);
});

test('reloads the company settings from the side menu', async ({ page }) => {
  await signIn(page);
  await page.getByRole('button', { name: '앱설정' }).tap();
  await page.getByRole('button', { name: '환경설정 새로고침' }).tap();
  await confirmAlert(page, '완료되었습니다.');
});
