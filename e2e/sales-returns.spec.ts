import type { ErpServer } from '../erp-server/server.ts';
import { confirmAlert, expect, openMenu, signIn, systemAlerts, test } from './client.ts';
import { cell, closePage, enterNumber, pickItem, press, scanItems, swipeTo, tick, value } from './documents.ts';
import { leaveOne, moveStock, stockIn } from './stock.ts';

const stock = (server: ErpServer, item: string): number => stockIn(server, 'W11', item);
/** What 이마을마트 sent back, but for what had come before. */
const returns = (server: ErpServer) =>
  server.query(
    `SELECT SALES_RTN_NO, ETC1, ITM_CD, RTN_QTY, SALES_NO <> '' IS_BOOKED FROM PM_SALES_RTN JOIN PM_SALES_RTN_LINE USING (CORP_CODE, SALES_RTN_NO)
     WHERE CUST_CD = 'C1001' AND ETC1 <> '용기 팽창' ORDER BY SALES_RTN_NO, ITM_LINE_NO`,
  );
const lines = (server: ErpServer) => returns(server).map(({ ITM_CD, RTN_QTY }) => `${ITM_CD} ${RTN_QTY}`);

test('a part of a shipment comes back, and a little more the day after', async ({ page, server }) => {
  const before = stock(server, 'JG201');
  await signIn(page);
  await openMenu(page, '영업관리', '출고반품입력(출고적용)');
  await page.getByRole('textbox', { name: '비고1' }).fill('유통기한 임박');
  await press(page, '출고적용');
  await press(page, '조회');

  // Of twenty jars two came back last week.
  await expect(cell(page, 2, 'ITM_NM')).toHaveText('재래된장');
  await swipeTo(page, 2, 'QTY');
  await expect(cell(page, 2, 'QTY')).toHaveText('18');
  await enterNumber(page, 2, 'QTY', '19');
  await confirmAlert(page, '출고잔량이 참조가능 수량보다 큽니다.');
  await enterNumber(page, 2, 'QTY', '5');
  await press(page, '반품처리');
  await confirmAlert(page, '반품품목을 선택하시기 바랍니다.');
  for (const row of [2, 4]) await tick(page, row);
  server.delay = 300;
  await page.getByRole('button', { name: '반품처리' }).dblclick();
  await confirmAlert(page, '반품처리하시겠습니까?');
  await confirmAlert(page, '반품처리되었습니다.');
  server.delay = 0;
  await expect(cell(page, 2, 'QTY')).toHaveText('13');
  await expect(cell(page, 4, 'SEQ')).toHaveCount(0);
  expect(lines(server)).toEqual(['JG201 5', 'MY303 24']);
  expect(new Set(returns(server).map((line) => `${line['SALES_RTN_NO']} ${line['ETC1']} ${line['IS_BOOKED']}`)).size).toBe(1);
  expect(stock(server, 'JG201')).toBe(before + 5);
  await closePage(page);
  await closePage(page);

  await openMenu(page, '영업관리', '출고반품수정');
  await press(page, '조회');
  await page.getByText('유통기한 임박').tap();
  await swipeTo(page, 1, 'RTN_QTY');
  await enterNumber(page, 1, 'RTN_QTY', '19');
  await confirmAlert(page, '반품수량이 참조한 매출수량보다 큽니다.');
  await enterNumber(page, 1, 'RTN_QTY', '7');
  await tick(page, 2);
  await press(page, '품목삭제');
  await confirmAlert(page, '삭제하시겠습니까?');
  await confirmAlert(page, '삭제되었습니다.');
  await closePage(page);
  await closePage(page);
  expect(lines(server)).toEqual(['JG201 7']);
  expect(stock(server, 'JG201')).toBe(before + 7);

  await openMenu(page, '영업관리', '출고반품조회');
  await press(page, '조회');
  await page.getByText('유통기한 임박').tap();
  await swipeTo(page, 1, 'RTN_QTY');
  await expect(cell(page, 1, 'RTN_QTY')).toHaveText('7');
  await expect(cell(page, 2, 'SEQ')).toHaveCount(0);
  await closePage(page);
  await closePage(page);

  await openMenu(page, '영업관리', '출고반품입력(출고적용)');
  await press(page, '출고적용');
  await press(page, '조회');
  await swipeTo(page, 2, 'QTY');
  await expect(cell(page, 2, 'QTY')).toHaveText('11');
  await expect(cell(page, 4, 'QTY')).toHaveText('24');
});

test('returns that the laboratory, the books or the stock depend on', async ({ page, server }) => {
  const alerts = systemAlerts(page);
  const remarks = () => server.query('SELECT ETC1 FROM PM_SALES_RTN ORDER BY SALES_RTN_DT').map(({ ETC1 }) => ETC1);
  await signIn(page);
  await openMenu(page, '영업관리', '출고반품수정');
  await press(page, '조회');

  // Two of these three packs are being inspected.
  await page.getByText('용기 팽창').tap();
  await expect(cell(page, 1, 'ITM_NM').getByRole('button')).toBeDisabled();
  await swipeTo(page, 1, 'RTN_QTY');
  await enterNumber(page, 1, 'RTN_QTY', '1');
  await confirmAlert(page, '반품수량이 참조된 재고검사의뢰수량보다 작습니다.');
  await enterNumber(page, 1, 'RTN_QTY', '2');
  await closePage(page);
  expect(server.query("SELECT RTN_QTY FROM PM_SALES_RTN_LINE WHERE ITM_CD = 'KC101'")).toEqual([{ RTN_QTY: 2 }]);

  // Of the three jars with bad lids two have been sold again by mistake.
  leaveOne(server, 'W11', 'JG201');
  const deleteAll = async () => {
    await page.getByRole('columnheader').getByRole('checkbox').tap();
    await press(page, '반품삭제');
    await confirmAlert(page, '삭제하시겠습니까?');
  };
  await deleteAll();
  const excluded = '삭제 불가 LIST는 제외합니다.';
  await expect.poll(() => alerts).toEqual([excluded, '(-)재고통제적용된 LIST는 제외합니다.', '삭제 LIST가 없습니다.']);
  expect(remarks()).toEqual(['포장 눌림', '병뚜껑 불량', '용기 팽창']);

  moveStock(server, 'W11', 'JG201', 2);
  await deleteAll();
  await confirmAlert(page, '삭제되었습니다.');
  expect(remarks()).toEqual(['포장 눌림', '용기 팽창']);
  expect(stock(server, 'JG201')).toBe(0);
});

test('a return by hand and by scanner, with the statement for the customer', async ({ page, server }) => {
  await signIn(page);
  await openMenu(page, '영업관리', '출고반품입력');
  await pickItem(page, 1, '참치캔');
  await expect(value(page, '반품번호')).toHaveText(/^SR\d+$/);
  server.delay = 500;
  await enterNumber(page, 1, 'RTN_QTY', '10');
  await scanItems(page, '8801470003100');
  await press(page, '프린트');
  const statement = page.getByRole('dialog');
  await expect(statement).toContainText(/참치캔 +-10 \* +2900 = +-26364고등어캔 +-1 \* +4300 = +-3910/);
  await expect(statement).toContainText(/총매출액 : +0반 품 액 : +-33300순매출액 : +-33300총 수 량 : +-11/);
  await statement.getByRole('button', { name: '닫기' }).tap();
  expect(lines(server)).toEqual(['CN601 10', 'CN602 1']);
});

test('the line that is refused while a return is made stays to be tried', async ({ page, server }) => {
  await signIn(page);
  await openMenu(page, '영업관리', '출고반품입력(출고적용)');
  await press(page, '출고적용');
  await press(page, '조회');
  for (const row of [1, 2, 3]) await tick(page, row);

  // Somebody else has taken the other jars back meanwhile.
  server.query("UPDATE PM_SALES_RTN_LINE SET RTN_QTY = 15 WHERE ITM_CD = 'JG201' AND RTN_QTY = 2");
  await press(page, '반품처리');
  await confirmAlert(page, '반품처리하시겠습니까?');
  await confirmAlert(page, '잔량이 부족합니다.');
  await expect(page.getByText('반품처리되었습니다.')).toHaveCount(0);
  expect(lines(server)).toEqual(['KC101 21', 'KC101 12']);

  await expect(cell(page, 1, 'ITM_NM')).toHaveText('재래된장');
  await swipeTo(page, 1, 'QTY');
  await expect(cell(page, 1, 'QTY')).toHaveText('5');
  await tick(page, 1);
  await press(page, '반품처리');
  await confirmAlert(page, '반품처리하시겠습니까?');
  await confirmAlert(page, '반품처리되었습니다.');
  expect(lines(server)).toEqual(['KC101 21', 'KC101 12', 'JG201 5']);
  expect(new Set(returns(server).map((line) => line['SALES_RTN_NO'])).size).toBe(1);
});
