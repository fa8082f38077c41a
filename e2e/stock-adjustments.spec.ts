import type { Page } from '@playwright/test';
import type { ErpServer } from '../erp-server/server.ts';
import { confirmAlert, expect, openMenu, signIn, systemAlerts, test } from './client.ts';
import { cell, closePage, enterNumber, loseReply, pick, pickItem, pickLot, scanItems, swipeTo, tick, turnTo, value } from './documents.ts';
import { leaveOne, moveStock, shownStock, stockIn, stockOf } from './stock.ts';

const number = (page: Page) => value(page, '조정번호').locator('visible=true');

/** What a journey has made, without a remark: direction, then item and quantity of each line. */
const entered = (server: ErpServer): string[] =>
  server
    .query(
      `SELECT IA_SEC || ': ' || group_concat(ITM_CD || ' ' || coalesce(CPT_QTY, 0), ', ' ORDER BY ITM_LINE_NO) DOCUMENT
       FROM PM_ADJUST JOIN PM_ADJUST_LINE USING (CORP_CODE, IA_NO)
       WHERE ETC1 = '' GROUP BY IA_NO ORDER BY IA_SEC DESC`,
    )
    .map(({ DOCUMENT }) => String(DOCUMENT));

test('a count corrects the books up and down', async ({ page, server }) => {
  const before = stockOf(server, 'JG241')['W11 A-01']!;
  await signIn(page);
  await openMenu(page, '재고관리', '재고조정입력');
  await pick(page, '창고', '완제품창고');
  await pick(page, '장소', 'A열 1단');
  // The wrong jar at first, with the lot that was on it.
  await pickItem(page, 1, '쌈장');
  await expect(number(page)).toHaveText(/^IA\d+$/);
  await pickLot(page, 1, 'JG231-02');
  await pickItem(page, 1, '초고추장');
  await swipeTo(page, 1, 'LOT_NO');
  await expect(cell(page, 1, 'LOT_NO')).toHaveText('');
  await swipeTo(page, 1, 'CPT_QTY');
  await enterNumber(page, 1, 'CPT_QTY', '7');
  await pickLot(page, 1, 'JG241-01');
  await closePage(page);
  expect(stockOf(server, 'JG241')['W11 A-01']).toBe(before + 7);
  expect((await shownStock(page, 'JG241'))['A열 1단']).toBe(before + 7);

  await openMenu(page, '재고관리', '재고조정입력');
  await turnTo(page, '재고조정(-)');
  await pick(page, '장소', 'A열 1단');
  await pickItem(page, 1, '초고추장');
  await expect(number(page)).toHaveText(/^IA\d+$/);
  await enterNumber(page, 1, 'CPT_QTY', String(before + 1000));
  await confirmAlert(page, '(-)재고통제적용입니다.');
  await enterNumber(page, 1, 'CPT_QTY', '4');
  await closePage(page);
  expect(stockOf(server, 'JG241')['W11 A-01']).toBe(before + 3);
  expect((await shownStock(page, 'JG241'))['A열 1단']).toBe(before + 3);
});

test('two documents in turns on a slow server, one of them locked by a closed month', async ({ page, server }) => {
  const alerts = systemAlerts(page);
  // Only production closes its months: nothing new is dated into them either.
  const closesAllStock = (answer: 0 | 1) => server.query(`UPDATE SETTING SET PM_CLOSE_YN = '${answer}'`);
  closesAllStock(0);
  await signIn(page);
  closesAllStock(1);
  await openMenu(page, '재고관리', '재고조정입력');
  await page.getByRole('button', { name: '조정일자 찾기' }).locator('visible=true').tap();
  await page.getByRole('button', { name: '이전 해' }).tap();
  await page.getByRole('button', { name: '15', exact: true }).tap();
  await expect.poll(() => alerts).toEqual([expect.stringMatching('재고마감되었습니다.')]);
  server.delay = 1000;
  await pickItem(page, 1, '당면');
  await turnTo(page, '재고조정(-)');
  await pickItem(page, 1, '소면');
  await turnTo(page, '재고조정(+)');
  await enterNumber(page, 1, 'CPT_QTY', '3');
  await scanItems(page, '8801470003100', '8801470003179');
  await turnTo(page, '재고조정(-)');
  await enterNumber(page, 1, 'CPT_QTY', '5');
  await expect(number(page)).toHaveText(/^IA\d+$/);
  await turnTo(page, '재고조정(+)');
  await expect(cell(page, 3, 'ITM_CD')).toHaveText('CN603');
  await expect.poll(() => entered(server)).toEqual(['2: MY304 3, CN602 1, CN603 1', '1: MY302 5']);

  // The month is closed while a quantity of the one document is on its way; the user works on the other.
  server.delay = 0;
  const isClosed = (months: number) => server.query(`UPDATE BIZ SET CLOSED_MONTHS = ${months} WHERE BIZ_CD = '10'`);
  isClosed(0);
  server.delay = 1000;
  await swipeTo(page, 1, 'CPT_QTY');
  await enterNumber(page, 1, 'CPT_QTY', '4');
  await turnTo(page, '재고조정(-)');
  await confirmAlert(page, '재고마감 되어 수정 할 수 없습니다.');
  isClosed(2);
  await pickItem(page, 2, '칼국수');
  await expect(cell(page, 3, 'ITM_NM')).toBeVisible();
  await turnTo(page, '재고조정(+)');
  await expect(cell(page, 3, 'ITM_CD')).toHaveText('CN603');
  await expect(cell(page, 4, 'ITM_NM')).toHaveCount(0);
  await expect(page.getByRole('button', { name: '품목삭제' }).locator('visible=true')).toBeDisabled();
  await closePage(page);
  await expect.poll(() => entered(server)).toEqual(['2: MY304 3, CN602 1, CN603 1', '1: MY302 5, MY303 0']);
});

test('the stock bears all that is entered while the server still books', async ({ page, server }) => {
  moveStock(server, 'W12', 'CN602', 10);
  await signIn(page);
  await openMenu(page, '재고관리', '재고조정입력');
  await turnTo(page, '재고조정(-)');
  await pickItem(page, 1, '고등어캔');
  await expect(cell(page, 2, 'ITM_NM')).toBeVisible();
  await page.route('**/pm-adjust-save', (route) => setTimeout(() => void route.continue(), 1500));
  await enterNumber(page, 1, 'CPT_QTY', '400');
  await enterNumber(page, 1, 'CPT_QTY', '500');
  await confirmAlert(page, '창고[완제품창고]');

  // Another warehouse has to bear the quantities that the first one is still asked for.
  server.delay = 700;
  await enterNumber(page, 1, 'CPT_QTY', '50');
  await pick(page, '창고', '원부자재창고');
  await confirmAlert(page, '창고[원부자재창고]');
  await enterNumber(page, 1, 'CPT_QTY', '5');
  await expect.poll(() => entered(server)).toEqual(['1: CN602 5']);
  await loseReply(page, '**/pm-adjust-save');
  await pick(page, '창고', '원부자재창고');
  await confirmAlert(page, '서버에 연결할 수 없습니다.');
  await enterNumber(page, 1, 'CPT_QTY', '11');
  await confirmAlert(page, '창고[원부자재창고]');
  await closePage(page);
  expect(stockOf(server, 'CN602')).toMatchObject({ W12: 5 });
});

test('a warehouse that the server has taken stays, though the connection was gone for a while', async ({ page, server }) => {
  moveStock(server, 'W12', 'MY304', 500);
  await signIn(page);
  await openMenu(page, '재고관리', '재고조정수정');
  await page.getByRole('button', { name: '조회', exact: true }).tap();
  await cell(page, 1, 'IA_NO').tap();
  await expect(cell(page, 1, 'ITM_CD')).toHaveText('MY304');
  // Neither the reply comes nor what the server holds now.
  const reply = '**/pm-adjust-save';
  await page.route(reply, async (route) => (await route.fetch(), await page.context().setOffline(true), route.abort()), { times: 1 });
  await pick(page, '창고', '원부자재창고');
  await confirmAlert(page, '서버에 연결할 수 없습니다.');
  await confirmAlert(page, '인터넷 연결을 확인하십시오.');
  await expect(value(page, '창고').last()).toHaveText('완제품창고');
  await page.context().setOffline(false);

  // Others take all that lay in the old one. Another person in charge doesn't send the goods back there.
  moveStock(server, 'W11', 'MY304', -stockIn(server, 'W11', 'MY304'));
  await pick(page, '담당자', '박지우');
  await closePage(page);
  await expect(cell(page, 1, 'STORAGE_NM')).toHaveText('원부자재창고');
  expect(stockIn(server, 'W11', 'MY304')).toBe(0);
});

test('whole adjustments are deleted as far as the stock can do without them', async ({ page, server }) => {
  const alerts = systemAlerts(page);
  // What was found too much has been sold meanwhile, and so has the rest of what was missing.
  for (const item of ['JG231', 'MY304']) leaveOne(server, 'W11', item);
  await signIn(page);
  await openMenu(page, '재고관리', '재고조정수정');
  await page.getByRole('button', { name: '조회', exact: true }).tap();
  await tick(page, 1);
  await tick(page, 2);
  await page.getByRole('button', { name: '조정삭제' }).tap();
  await confirmAlert(page, '삭제하시겠습니까?');
  await confirmAlert(page, '삭제되었습니다.');
  expect(alerts).toEqual(['(-)재고통제적용된 LIST는 제외합니다.']);
  await swipeTo(page, 1, 'IA_SEC_NM');
  await expect(cell(page, 1, 'IA_SEC_NM')).toHaveText('재고조정(+)');
  await expect(cell(page, 2, 'IA_SEC_NM')).toHaveCount(0);
});
