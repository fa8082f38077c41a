import type { Page } from '@playwright/test';
import type { ErpServer } from '../erp-server/server.ts';
import { confirmAlert, expect, openMenu, scan, signIn, systemAlerts, test } from './client.ts';
import { cell, closePage, enterNumber, pick, pickItem, pickLot, press, readLabel, scanItems, swipeTo, tick, value } from './documents.ts';
import { moveStock, stockIn } from './stock.ts';

const cabbage = '8801470003803/RM901-07';
const radish = '8801470003940';

/** What lies in the warehouse for raw materials. */
const stock = (server: ErpServer, item: string): number => stockIn(server, 'W12', item);
const received = (server: ErpServer, condition: string): string[] =>
  server
    .query(
      `SELECT PUR_NO, ITM_CD, PUR_QTY, LOT_NO, STORAGE_CD, BARCODE_NO FROM PM_PUR JOIN PM_PUR_LINE USING (CORP_CODE, PUR_NO) WHERE ${condition} ORDER BY PUR_NO, ITM_LINE_NO`,
    )
    .map(({ PUR_NO, ...line }) => Object.values(line).filter(Boolean).join(' '));

/** The grid's row in which the text stands, as the user counts. */
const rowOf = async (page: Page, text: string): Promise<number> =>
  Number(await page.getByRole('row', { name: text }).last().getAttribute('row-index')) + 1;

async function search(page: Page): Promise<void> {
  await press(page, '조회');
  await expect(cell(page, 1, 'SEQ')).toBeVisible();
}

test('goods are ordered, confirmed and received: half of them ticked, the rest by their labels', async ({ page, server }) => {
  const before = { RM901: stock(server, 'RM901'), RM903: stock(server, 'RM903') };
  await signIn(page);
  await openMenu(page, '구매관리', '발주입력');
  await pickItem(page, 1, '절임배추');
  await enterNumber(page, 1, 'PO_QTY', '40');
  await pickItem(page, 2, '무');
  await enterNumber(page, 2, 'PO_QTY', '20');
  const order = (await value(page, '발주번호').textContent())!;
  await closePage(page);
  await openMenu(page, '구매관리', '발주수정');
  await search(page);
  await tick(page, await rowOf(page, order));
  await page.getByRole('button', { name: '발주 확정' }).tap();
  await confirmAlert(page, '확정하시겠습니까?');
  await confirmAlert(page, '확정되었습니다.');
  await closePage(page);

  // The first truck brings half of it. What is left of an older order is offered above.
  await openMenu(page, '구매관리', '입고입력(발주적용)');
  await page.getByRole('textbox', { name: '비고1' }).fill('1호차');
  await press(page, '발주적용');
  await search(page);
  await swipeTo(page, 4, 'QTY');
  await enterNumber(page, 3, 'QTY', '41');
  await confirmAlert(page, '발주잔량이 참조가능 수량보다 큽니다.');
  await enterNumber(page, 3, 'QTY', '20');
  await enterNumber(page, 4, 'QTY', '10');
  // It joins a lot, wherever that lies.
  const lots = page.waitForRequest(/P_HELP_ID=LOT_INFO/);
  await pickLot(page, 3, 'RM901-01');
  expect(new URL((await lots).url()).searchParams.get('P_CODE4')).toBe('');
  for (const row of [3, 4]) await tick(page, row);
  await press(page, '입고처리');
  await confirmAlert(page, '입고처리하시겠습니까?');
  await confirmAlert(page, '입고처리되었습니다.');
  await expect(cell(page, 3, 'QTY')).toHaveText('20');
  await expect(cell(page, 4, 'QTY')).toHaveText('10');

  // The second one is unloaded with the scanner in hand: a wrong box, and one too many.
  for (const row of [3, 4]) await tick(page, row);
  await press(page, 'BARCODE');
  await readLabel(page, cabbage, '15');
  await readLabel(page, cabbage, '6');
  await expect(page.getByText('수량오버').first()).toBeVisible();
  await scan(page, radish);
  await expect(cell(page, 3, 'ITM_CD')).toHaveText('RM903');
  await press(page, '입고처리');
  await confirmAlert(page, 'NG 항목이 존재합니다.');
  for (const row of [2, 3]) await tick(page, row);
  await press(page, '삭제');
  await readLabel(page, cabbage, '5');
  await page.locator('tovi-reference-barcode tovi-grid').first().getByText('무', { exact: true }).tap();
  await readLabel(page, radish, '10');
  await press(page, '입고처리');
  await confirmAlert(page, '입고처리하시겠습니까?');
  await confirmAlert(page, '입고처리되었습니다.');
  await expect(cell(page, 3, 'SEQ')).toHaveCount(0);
  await closePage(page);
  await closePage(page);

  // Two boxes of radish were missing after all.
  await openMenu(page, '구매관리', '입고수정');
  await search(page);
  const [, second] = server.query(`SELECT DISTINCT PUR_NO FROM PM_PUR_LINE WHERE PO_NO = :order ORDER BY PUR_NO`, { order });
  await page.getByText(String(second!['PUR_NO'])).tap();
  await swipeTo(page, 2, 'PUR_QTY');
  await enterNumber(page, 2, 'PUR_QTY', '8');
  await closePage(page);
  await closePage(page);
  await openMenu(page, '구매관리', '입고조회');
  await search(page);
  await page.getByText(String(second!['PUR_NO'])).tap();
  await swipeTo(page, 2, 'PUR_QTY');
  await expect(cell(page, 2, 'PUR_QTY')).toHaveText('8');

  expect(received(server, `PO_NO = '${order}'`)).toEqual(['RM901 20 RM901-01 W12', 'RM903 10 W12', 'RM901 20 RM901-07 W12', 'RM903 8 W12']);
  expect(server.query('SELECT LEFT_QTY FROM PO_USE WHERE PO_NO = :order', { order }).map((line) => line['LEFT_QTY'])).toEqual([0, 2]);
  expect({ RM901: stock(server, 'RM901'), RM903: stock(server, 'RM903') }).toEqual({ RM901: before.RM901 + 40, RM903: before.RM903 + 18 });
});

test('inspected goods are received in their lots, and no more of them than have passed', async ({ page, server }) => {
  await signIn(page);
  await openMenu(page, '구매관리', '입고입력(검사적용)');
  await pick(page, '거래처', '청양고추농원');
  await press(page, '검사적용');
  await search(page);
  await swipeTo(page, 2, 'QTY');
  await enterNumber(page, 2, 'QTY', '31');
  await confirmAlert(page, '검사잔량이 참조가능 수량보다 큽니다.');
  await enterNumber(page, 2, 'QTY', '20');
  await page.getByRole('columnheader').getByRole('checkbox').tap();
  await press(page, '입고처리');
  await confirmAlert(page, '입고처리하시겠습니까?');
  await confirmAlert(page, '입고처리되었습니다.');
  await expect(cell(page, 1, 'QTY')).toHaveText('10');
  await closePage(page);
  await closePage(page);

  await openMenu(page, '구매관리', '입고수정');
  await search(page);
  await page.getByText('청양고추농원').tap();
  await swipeTo(page, 2, 'PUR_QTY');
  await enterNumber(page, 2, 'PUR_QTY', '31');
  await confirmAlert(page, '매입수량이 참조한 검사수량보다 큽니다.');
  await enterNumber(page, 2, 'PUR_QTY', '30');
  await closePage(page);
  expect(received(server, "CUST_CD = 'V0003'")).toEqual(['SP801 60 SP801-03 W12', 'SP804 30 SP804-03 W12']);

  // The kitchen has used all the pepper since.
  const alerts = systemAlerts(page);
  moveStock(server, 'W12', 'SP801', -stock(server, 'SP801'));
  await tick(page, await rowOf(page, '청양고추농원'));
  await press(page, '입고삭제');
  await confirmAlert(page, '삭제하시겠습니까?');
  await expect.poll(() => alerts).toEqual(['(-)재고통제적용된 LIST는 제외합니다.', '삭제 LIST가 없습니다.']);
});

/** Somebody else's doing while the receipt is open here. */
const meanwhile = {
  'is confirmed': ["UPDATE PM_PUR SET PUR_SLIP_ST = '1' WHERE ETC1 = '1차 입고'", '매입확정 되어 수정 할 수 없습니다.', '매입확정'],
  'is posted': ["UPDATE PM_PUR SET PUR_SLIP_ST = '2' WHERE ETC1 = '1차 입고'", '회계처리 되어 수정 할 수 없습니다.', '회계처리'],
  'has its month closed': ['UPDATE BIZ SET CLOSED_MONTHS = 0', '재고마감 되어 수정 할 수 없습니다.', '미확정'],
} as const;
for (const [happens, [doing, message, state]] of Object.entries(meanwhile)) {
  test(`a receipt that ${happens} while it is open keeps what the server holds`, async ({ page, server }) => {
    const held = received(server, "ETC1 = '1차 입고'");
    await signIn(page);
    await openMenu(page, '구매관리', '입고수정');
    await search(page);
    await page.getByText('1차 입고').tap();
    await swipeTo(page, 1, 'PUR_QTY');
    server.query(doing);
    await enterNumber(page, 1, 'PUR_QTY', '25');
    await confirmAlert(page, message);
    await expect(cell(page, 1, 'PUR_QTY')).toHaveText('30');
    await expect(page.getByRole('button', { name: '품목삭제' })).toBeDisabled();
    await expect(cell(page, 3, 'SEQ')).toHaveCount(0);
    await closePage(page);
    await swipeTo(page, 1, 'PUR_SLIP_ST_NM');
    await expect(cell(page, await rowOf(page, '1차 입고'), 'PUR_SLIP_ST_NM')).toHaveText(state);
    expect(received(server, "ETC1 = '1차 입고'")).toEqual(held);
  });
}

test('a new receipt whose month is closed meanwhile takes another date and nothing else', async ({ page, server }) => {
  await signIn(page);
  await openMenu(page, '구매관리', '입고입력');
  await pick(page, '거래처', '태평양수산');
  server.query('UPDATE BIZ SET CLOSED_MONTHS = 0');
  const prices = page.waitForRequest(/P_HELP_ID=ITM_UC_INFO.*&P_CODE2=V0006&/);
  await pickItem(page, 1, '멸치액젓');
  await prices;
  await confirmAlert(page, '재고마감 되어 수정 할 수 없습니다.');
  await expect(cell(page, 1, 'ITM_NM')).toHaveText('');
  await expect(value(page, '거래처')).toHaveText('태평양수산');
  await expect(value(page, '입고번호')).toHaveText('');
  await expect(page.getByRole('button', { name: '거래처 찾기' })).toBeEnabled();
  expect(received(server, "CUST_CD = 'V0006'")).toEqual([]);
});

test('new goods of a receipt that has lost its lines lie where goods are received', async ({ page, server }) => {
  server.query("DELETE FROM PM_PUR_LINE WHERE PUR_NO = (SELECT PUR_NO FROM PM_PUR WHERE ETC1 = '1차 입고')");
  await signIn(page);
  await openMenu(page, '구매관리', '입고수정');
  await search(page);
  await page.getByText('1차 입고').tap();
  await confirmAlert(page, '조회조건을 만족하는 데이터가 존재하지 않습니다.');
  await scanItems(page, radish);
  await expect(cell(page, 1, 'ITM_CD')).toHaveText('RM903');
  await pickItem(page, 2, '천일염');
  await expect(cell(page, 3, 'SEQ')).toBeVisible();
  // The wrong box was scanned: another item in its place, though the next ones go elsewhere, and its quantity is asked for anew.
  await pick(page, '창고', '냉장창고');
  await pickItem(page, 1, '메주콩');
  await expect(cell(page, 1, 'PUR_QTY')).toBeFocused();
  await closePage(page);
  expect(received(server, "ETC1 = '1차 입고'")).toEqual(['RM902 W12', 'SP802 W12']);
});

test('a receipt grows no further than its order, shrinks no further than its returns, and gives back only what is still there', async ({
  page,
  server,
}) => {
  await signIn(page);
  await openMenu(page, '구매관리', '입고수정');
  await search(page);
  await page.getByText('1차 입고').tap();
  await swipeTo(page, 1, 'PUR_QTY');
  await enterNumber(page, 1, 'PUR_QTY', '61');
  await confirmAlert(page, '매입수량이 참조한 발주수량보다 큽니다.');
  await enterNumber(page, 1, 'PUR_QTY', '60');
  await enterNumber(page, 2, 'PUR_QTY', '1');
  await confirmAlert(page, '매입수량이 참조된 반품수량보다 작습니다.');

  // Of the first item the kitchen has used all but ten boxes.
  server.query("UPDATE STOCK SET QTY = QTY - :used WHERE ITM_CD = 'RM901' AND LOT_NO = 'RM901-01'", { used: stock(server, 'RM901') - 10 });
  await enterNumber(page, 1, 'PUR_QTY', '49');
  await confirmAlert(page, '수불처리후 현재고[-1]');
  await tick(page, 1);
  await press(page, '품목삭제');
  await confirmAlert(page, '삭제하시겠습니까?');
  await confirmAlert(page, '수불처리후 현재고[-50]');
  expect(received(server, "ETC1 = '1차 입고'")).toEqual(['RM901 60 RM901-01 W12', 'RM903 10 RM903-01 W12']);
});
