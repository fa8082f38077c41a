import type { Page, Route } from '@playwright/test';
import type { ErpServer } from '../erp-server/server.ts';
import { confirmAlert, expect, openMenu, scan, signIn, test } from './client.ts';
import { cell, closePage, press, tick, value } from './documents.ts';

const registered = (server: ErpServer, item: string) =>
  server.query('SELECT SERIAL_NO FROM SERIAL WHERE ITM_CD = :item ORDER BY rowid', { item }).map(({ SERIAL_NO }) => SERIAL_NO);

/** The line of the item among those of the kind. */
async function openLine(page: Page, kind: string, item: string): Promise<void> {
  await press(page, kind);
  await page.getByRole('gridcell', { name: item, exact: true }).tap();
  await page.getByRole('button', { name: /^Serial[입출]고$/ }).tap();
  await expect(value(page, '코드')).toHaveText(item);
}

async function scanAll(page: Page, ...serials: string[]): Promise<void> {
  for (const serial of serials) {
    await scan(page, serial);
    await page.waitForTimeout(300);
  }
}

/** The server does what it is asked, and nobody hears of it. */
async function loseReply(route: Route): Promise<void> {
  await route.fetch();
  await route.abort();
}

test('serial numbers scanned faster than the server answers, one of them twice, one too many', async ({ page, server }) => {
  await signIn(page);
  await openMenu(page, 'SERIAL관리', 'SERIAL입출고처리');
  server.delay = 400;
  for (const [kind, item, free] of [
    ['매입', 'RM903', ['S-1', 'S 2', 'S-3']],
    ['매출', 'KC103', ['S-1', 'S-2', 'S-3', 'S-4', 'S-5']],
  ] as const) {
    const known = registered(server, item);
    await openLine(page, kind, item);
    await scanAll(page, free[0], ...free, 'S-6');
    await confirmAlert(page, '등록가능한 SERIAL수량을 초과합니다.');
    await expect(value(page, 'Serial 수량')).toHaveText(String(known.length + free.length));
    expect(registered(server, item)).toEqual([...known, ...free]);
    await closePage(page);
    await closePage(page);
  }
});

test('a serial number whose reply was lost is there once, and those scanned last are registered before the page goes', async ({
  page,
  server,
}) => {
  await signIn(page);
  await openMenu(page, 'SERIAL관리', 'SERIAL입출고처리');
  await openLine(page, '생산입고', 'KC111');
  await page.route('**/pm-serial-detail-save', loseReply);
  await scan(page, 'K-1');
  await expect(cell(page, 1, 'SERIAL_NO')).toHaveText('K-1');
  await page.unroute('**/pm-serial-detail-save');
  await scan(page, 'K-1');
  await expect(page.getByRole('alertdialog')).toContainText('이미 등록된 SERIAL NO.입니다.');

  server.delay = 400;
  for (const serial of ['K-2', 'K-3', 'K-4']) await scan(page, serial);
  await closePage(page);
  await expect(page.getByRole('button', { name: 'Serial입고' })).toBeVisible();
  expect(registered(server, 'KC111')).toEqual(['K-1', 'K-2', 'K-3', 'K-4']);

  server.delay = 0;
  await press(page, 'Serial입고');
  // Until then the rows of the list are in front.
  await expect(value(page, 'Serial 수량')).toHaveText('4');
  await tick(page, 2);
  await tick(page, 4);
  await page.route('**/pm-serial-detail-save', loseReply);
  await scan(page, 'K-5');
  await press(page, 'Serial삭제처리');
  await confirmAlert(page, '삭제되었습니다.');
  await expect(value(page, 'Serial 수량')).toHaveText('3');
  expect(registered(server, 'KC111')).toEqual(['K-1', 'K-3', 'K-5']);
});

test('serial numbers are for one line at a time', async ({ page, server }) => {
  server.query("UPDATE PM_SALES SET BIZ_CD = '20' WHERE CUST_CD = 'C1014'");
  server.query('UPDATE PM_SALES_LINE SET SALES_QTY = 1200 WHERE SALES_QTY = 24');
  await signIn(page);
  await openMenu(page, 'SERIAL관리', 'SERIAL입출고처리');
  await press(page, '매출');
  await expect(cell(page, 1, 'ITM_CD')).toBeVisible();
  await expect(page.getByText('KC121'), 'which another unit has shipped').toHaveCount(0);
  await press(page, 'Serial출고');
  await confirmAlert(page, '선택된 항목이 없습니다.');
  await page.getByRole('columnheader').getByRole('checkbox').tap();
  await press(page, 'Serial출고');
  await confirmAlert(page, '한 건만 선택하세요.');

  await page.getByRole('columnheader').getByRole('checkbox').tap();
  await tick(page, 1);
  await tick(page, 3);
  const item = (await cell(page, 3, 'ITM_CD').textContent())!;
  await press(page, 'Serial출고');
  await expect(value(page, '코드')).toHaveText(item);
  await expect(value(page, '수량')).toHaveText('1,200');
});
