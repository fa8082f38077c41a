import type { Page } from '@playwright/test';
import type { ErpServer } from '../erp-server/server.ts';
import { confirmAlert, expect, openMenu, signIn, systemAlerts, test } from './client.ts';
import { cell, closePage, enterNumber, pick, pickItem, scanItems, swipeTo, tick, value } from './documents.ts';

const lines = (server: ErpServer, order: string) =>
  server
    .query('SELECT ITM_CD, SO_QTY, SO_AMT_SUM, ETC FROM PM_SO_LINE WHERE SO_NO = :order ORDER BY ITM_LINE_NO', { order })
    .map((line) => Object.values(line).join(' ').trim());
const head = (server: ErpServer, order: string) => ({ ...server.query('SELECT * FROM PM_SO WHERE SO_NO = :order', { order })[0] });
const ordersOfToday = (server: ErpServer) =>
  server.query("SELECT SO_NO FROM PM_SO WHERE SO_DT = strftime('%Y%m%d', 'now', '+9 hours')").map((order) => String(order['SO_NO']));

async function newOrder(page: Page): Promise<string> {
  await expect(value(page, '수주번호')).toHaveText(/^SO\d+$/);
  return (await value(page, '수주번호').textContent())!;
}

test('an order from the first item to the inquiry', async ({ page, server }) => {
  await signIn(page);
  await openMenu(page, '영업관리', '수주입력');
  await page.getByRole('textbox', { name: '비고1' }).fill('오전 배송');

  await pickItem(page, 1, '참치캔');
  const order = await newOrder(page);
  await enterNumber(page, 1, 'SO_QTY', '10');
  await scanItems(page, '18801470001073');
  await expect(cell(page, 2, 'ITM_NM')).toHaveText('배추김치');

  await page.getByRole('button', { name: 'BARCODE(수동)' }).tap();
  await page.getByRole('textbox', { name: 'BARCODE' }).fill('8801470001144');
  // The company has no halves.
  await page.getByRole('spinbutton').fill('2.5');
  await page.getByRole('button', { name: '추가' }).tap();
  await expect(cell(page, 1, 'QTY')).toHaveText('3');
  await page.getByRole('button', { name: '확인' }).tap();
  await expect(cell(page, 3, 'ITM_CD')).toHaveText('KC102');
  await expect(cell(page, 4, 'ITM_CD')).toHaveText('');

  await page.getByRole('combobox', { name: '과세구분' }).selectOption('면세');
  await closePage(page);
  expect(head(server, order)).toMatchObject({ MEMO: '오전 배송', VAT_TYPE: '3', DEPT_EMP_CD: 'E101' });
  expect(lines(server, order)).toEqual(['CN601 10 29000', 'KC101 12 106800', 'KC102 3 74700']);

  await openMenu(page, '영업관리', '수주수정');
  await page.getByRole('button', { name: '조회', exact: true }).tap();
  await page.getByText(order).tap();
  await enterNumber(page, 1, 'SO_QTY', '7');
  await page.getByRole('button', { name: '담당자 찾기' }).last().tap();
  await page.getByText('박지우').tap();
  await closePage(page);
  expect(lines(server, order)[0]).toBe('CN601 7 20300');
  await expect(cell(page, 1, 'PIC_NM')).toHaveText('박지우');

  const alerts = systemAlerts(page);
  // One of them was deleted by somebody else: all stay as they are.
  for (const row of [1, 2]) await tick(page, row);
  server.query('DELETE FROM PM_SO WHERE SO_NO = :gone', { gone: await cell(page, 2, 'SO_NO').textContent() });
  await page.getByRole('button', { name: '수주 마감' }).tap();
  await confirmAlert(page, '마감하시겠습니까?');
  await expect.poll(() => alerts).toEqual(['다른 사용자가 삭제한 자료입니다.']);
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  expect(head(server, order)['SO_CLS_ST']).toBe('0');
  await tick(page, 2);
  await page.getByRole('button', { name: '수주 마감' }).tap();
  await confirmAlert(page, '마감하시겠습니까?');
  await confirmAlert(page, '마감되었습니다.');
  await page.getByText(order).tap();
  await expect(value(page, '수주마감')).toHaveText('마감');
  await expect(cell(page, 3, 'ITM_CD')).toHaveText('KC102');
  await expect(cell(page, 4, 'ITM_CD')).toHaveCount(0);
  await expect(page.getByRole('button', { name: '품목삭제' })).toBeDisabled();
  await closePage(page);
  await closePage(page);

  await openMenu(page, '영업관리', '수주조회');
  await page.getByRole('button', { name: '조회', exact: true }).tap();
  await page.getByText(order).tap();
  await swipeTo(page, 1, 'SO_QTY');
  await expect(cell(page, 1, 'SO_QTY')).toHaveText('7');
  await swipeTo(page, 1, 'SO_AMT_SUM');
  await expect(cell(page, 1, 'SO_AMT_SUM')).toHaveText('20,300');
});

test('a hurried entry makes one order, and nothing typed is lost', async ({ page, server }) => {
  await signIn(page);
  const before = ordersOfToday(server);
  await openMenu(page, '영업관리', '수주입력');
  server.delay = 1000;
  await pickItem(page, 1, '고등어캔');
  await enterNumber(page, 1, 'SO_QTY', '10');
  await enterNumber(page, 1, 'SO_QTY', '25');
  await pickItem(page, 2, '참치캔');
  // The reply for the new line comes in the middle of the remark.
  const remark = page.getByRole('textbox', { name: '비고1' });
  await remark.tap();
  await page.keyboard.type('call', { delay: 120 });
  // He thinks of something more right after Enter.
  await page.keyboard.press('Enter');
  await remark.tap();
  await page.keyboard.press('End');
  await page.keyboard.type(' before 9', { delay: 120 });
  await swipeTo(page, 2, 'ETC');
  await cell(page, 2, 'ETC').tap();
  await page.keyboard.type('gift');
  await closePage(page);
  await expect(page.getByRole('heading', { name: '메뉴' })).toBeVisible();

  const [order, ...others] = ordersOfToday(server).filter((number) => !before.includes(number));
  expect(others).toEqual([]);
  expect(lines(server, order!)).toEqual(['CN602 25 107500', 'CN601 0 0 gift']);
  expect(head(server, order!)['MEMO']).toBe('call before 9');
});

/** Somebody else's doing, while the order is open on the screen. */
const meanwhile: Record<
  string,
  {
    happens: (server: ErpServer, order: string) => void;
    enters: (page: Page) => Promise<void>;
    message: string;
    shows: (page: Page) => Promise<void>;
  }
> = {
  'is closed': {
    happens: (server, order) => void server.query("UPDATE PM_SO SET SO_CLS_ST = '1' WHERE SO_NO = :order", { order }),
    enters: (page) => pick(page, '담당자', '박지우'),
    message: '수주마감 되어 수정 할 수 없습니다.',
    shows: async (page) => {
      await expect(value(page, '수주마감')).toHaveText('마감');
      await expect(cell(page, 1, 'SO_QTY')).toHaveText('');
      await expect(cell(page, 2, 'ITM_CD')).toHaveCount(0);
    },
  },
  'is deleted': {
    happens: (server, order) => void server.query('DELETE FROM PM_SO WHERE SO_NO = :order', { order }),
    enters: (page) => enterNumber(page, 1, 'SO_QTY', '10'),
    message: '다른 사용자가 해당 수주번호를 삭제 하였습니다.',
    shows: async (page) => {
      await expect(value(page, '수주번호')).toHaveText('');
      await expect(cell(page, 1, 'SEQ')).toBeVisible();
      await expect(cell(page, 2, 'SEQ')).toHaveCount(0);
    },
  },
};
for (const [happens, { happens: act, enters, message, shows }] of Object.entries(meanwhile)) {
  test(`an order that ${happens} by somebody else`, async ({ page, server }) => {
    await signIn(page);
    await openMenu(page, '영업관리', '수주입력');
    await pickItem(page, 1, '참치캔');
    act(server, await newOrder(page));
    await enters(page);
    await confirmAlert(page, message);
    await shows(page);
  });
}

test('a save whose reply is lost keeps its page open and shows what the server holds', async ({ page, server }) => {
  await signIn(page);
  await openMenu(page, '영업관리', '수주입력');
  await pickItem(page, 1, '참치캔');
  const order = await newOrder(page);

  // The server stores the line, and the connection breaks before its reply.
  await page.route('**/sales/so-save', async (route) => {
    await route.fetch();
    await route.abort();
  });
  server.delay = 500;
  await pickItem(page, 2, '고등어캔');
  await closePage(page);
  await confirmAlert(page, '서버에 연결할 수 없습니다.');
  await page.unroute('**/sales/so-save');

  await expect(cell(page, 2, 'ITM_NM')).toHaveText('고등어캔');
  await enterNumber(page, 2, 'SO_QTY', '5');
  await expect.poll(() => lines(server, order)).toEqual(['CN601 0 0', expect.stringMatching(/^CN602 5 /)]);
});
