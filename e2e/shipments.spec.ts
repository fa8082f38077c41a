import type { ErpServer } from '../erp-server/server.ts';
import { confirmAlert, expect, openMenu, signIn, systemAlerts, test } from './client.ts';
import { cell, closePage, enterNumber, pickItem, press, refuseNext, scanItems, swipeTo, tick, value } from './documents.ts';
import { stockIn } from './stock.ts';

const stock = (server: ErpServer, item: string): number => stockIn(server, 'W11', item);
const lines = (server: ErpServer, shipment: string) =>
  server
    .query('SELECT ITM_LINE_NO, ITM_CD, SALES_QTY, STORAGE_CD FROM PM_SALES_LINE WHERE SALES_NO = :shipment ORDER BY ITM_LINE_NO', {
      shipment,
    })
    .map((line) => Object.values(line).join(' '));

test('a shipment by hand, from the shelf to the receipt', async ({ page, server }) => {
  const before = Number(stock(server, 'CN601'));
  await signIn(page);
  await openMenu(page, '영업관리', '출고입력');
  await pickItem(page, 1, '참치캔');
  await expect(value(page, '출고번호')).toHaveText(/^SH\d+$/);
  const shipment = (await value(page, '출고번호').textContent())!;

  await enterNumber(page, 1, 'SALES_QTY', String(before + 1));
  await confirmAlert(page, '수불처리후 현재고[-1]');
  await expect(cell(page, 1, 'SALES_QTY')).toHaveText('');

  // The statement has the last quantity and every scanned item, however quickly it is asked for.
  server.delay = 500;
  await enterNumber(page, 1, 'SALES_QTY', '10');
  await scanItems(page, '8801470003100', '8801470003179');
  await page.getByRole('button', { name: '프린트' }).tap();
  await expect(page.getByRole('dialog')).toContainText(/참치캔 +10 \* +2,900 = +26,364고등어캔.*옥수수캔/);
  await page.getByRole('dialog').getByRole('button', { name: '닫기' }).tap();
  await closePage(page);
  server.delay = 0;
  expect(stock(server, 'CN601')).toBe(before - 10);

  await openMenu(page, '영업관리', '출고수정');
  await page.getByRole('button', { name: '조회', exact: true }).tap();
  await page.getByText(shipment).tap();
  await swipeTo(page, 1, 'SALES_QTY');
  await enterNumber(page, 1, 'SALES_QTY', '4');
  await tick(page, 2);
  await tick(page, 3);
  await page.getByRole('button', { name: '품목삭제' }).tap();
  await confirmAlert(page, '삭제하시겠습니까?');
  await confirmAlert(page, '삭제되었습니다.');
  await closePage(page);
  expect(lines(server, shipment)).toEqual(['1 CN601 4 W11']);
  expect(stock(server, 'CN601')).toBe(before - 4);
});

test('what the books or a return hold on to stays', async ({ page, server }) => {
  const alerts = systemAlerts(page);
  const before = Number(stock(server, 'MY303'));
  await signIn(page);

  // An order doesn't shrink below what has left for it.
  await openMenu(page, '영업관리', '수주수정');
  await press(page, '조회');
  await page.getByText('급식 3주분').tap();
  await expect(page.getByRole('button', { name: '거래처 찾기' }).last()).toBeDisabled();
  await swipeTo(page, 1, 'SO_QTY');
  await enterNumber(page, 1, 'SO_QTY', '29');
  await confirmAlert(page, '수주수량이 참조된 매출적용수량보다 작습니다.');
  await closePage(page);
  await closePage(page);

  await openMenu(page, '영업관리', '출고수정');
  await page.getByRole('button', { name: '조회', exact: true }).tap();

  // Three of the school's twenty jars came back.
  const school = (await page.getByRole('row', { name: '누리초등학교' }).locator('[col-id="SALES_NO"]').textContent())!;
  await page.getByText(school).tap();
  await swipeTo(page, 2, 'SALES_QTY');
  await enterNumber(page, 2, 'SALES_QTY', '2');
  await confirmAlert(page, '매출수량이 참조된 반품수량보다 작습니다.');
  await expect(cell(page, 1, 'ITM_NM').getByRole('button', { name: '찾기' }), 'the item is the ordered one').toBeDisabled();
  for (const row of [1, 2]) await tick(page, row);
  await refuseNext(page, '**/sales-delete', '다른 사용자가 작업 중입니다.');
  for (const answer of ['다른 사용자가 작업 중입니다.', '삭제되었습니다.']) {
    await expect(cell(page, 2, 'ITM_CD')).toHaveText('JG201');
    await press(page, '품목삭제');
    await confirmAlert(page, '삭제하시겠습니까?');
    await confirmAlert(page, answer);
  }
  await closePage(page);
  expect(lines(server, school)).toEqual(['2 JG201 20 W11']);

  // A line's warehouse is gone from the company's list: nothing of it is stored until it has another, and nothing is lost.
  const first = "ITM_LINE_NO = 1 AND SALES_NO = (SELECT SALES_NO FROM PM_SALES WHERE ETC1 = '오전 배송')";
  const [{ STORAGE_CD } = {}] = server.query(`SELECT STORAGE_CD FROM PM_SALES_LINE WHERE ${first}`);
  server.query(`UPDATE PM_SALES_LINE SET STORAGE_CD = 'W99' WHERE ${first}`);
  await page.getByText('오전 배송').tap();
  await swipeTo(page, 1, 'ETC2');
  await cell(page, 1, 'ETC2').tap();
  await page.keyboard.type('냉장 보관');
  await page.keyboard.press('Enter');
  await confirmAlert(page, '창고를 입력하세요.');
  await cell(page, 1, 'STORAGE_NM').getByRole('button', { name: '찾기' }).tap();
  await page.locator('ion-modal').getByText('냉장창고').tap();
  await expect
    .poll(() => server.query(`SELECT STORAGE_CD, ETC2 FROM PM_SALES_LINE WHERE ${first}`))
    .toEqual([{ STORAGE_CD, ETC2: '냉장 보관' }]);

  // Somebody confirms the shipment while it is open here.
  await expect(cell(page, 2, 'ITM_CD')).toHaveText('MY303');
  const setState = (state: string) =>
    server.query('UPDATE PM_SALES SET SALES_SLIP_ST = :state WHERE ETC1 = :memo', { state, memo: '오전 배송' });
  setState('1');
  await tick(page, 2);
  await page.getByRole('button', { name: '품목삭제' }).tap();
  await confirmAlert(page, '삭제하시겠습니까?');
  await confirmAlert(page, '매출확정 되어 삭제 할 수 없습니다.');
  await closePage(page);
  await swipeTo(page, 1, 'SALES_SLIP_ST_NM');
  await expect(cell(page, 1, 'SALES_SLIP_ST_NM')).toHaveText('매출확정');
  setState('0');

  await page.getByRole('columnheader').getByRole('checkbox').tap();
  await page.getByRole('button', { name: '출고삭제' }).tap();
  await confirmAlert(page, '삭제하시겠습니까?');
  await expect(page.getByText('오전 배송')).toHaveCount(0);
  expect(alerts).toEqual(['삭제 불가 LIST는 제외합니다.', '삭제 불가 LIST는 제외합니다.', '삭제되었습니다.']);
  expect(stock(server, 'MY303')).toBe(before + 24);
  await closePage(page);

  await openMenu(page, '영업관리', '출고조회');
  await page.getByRole('button', { name: '조회', exact: true }).tap();
  await page.getByText(school).tap();
  await swipeTo(page, 1, 'SALES_QTY');
  await expect(cell(page, 1, 'SALES_QTY')).toHaveText('20');
});

test('a connection that breaks among scanned items leaves no gap and no doubt', async ({ page, server }) => {
  await signIn(page);
  await openMenu(page, '영업관리', '출고입력');
  let saves = 0;
  await page.route('**/sales/sales-save', async (route) => {
    if (++saves === 1) return route.continue();
    // Booked, but nobody hears of it.
    if (saves === 2) await route.fetch();
    return route.abort();
  });
  await scanItems(page, '8801470003100', '8801470003179', '8801470003247', '8801470003315');
  await confirmAlert(page, '서버에 연결할 수 없습니다.');
  await confirmAlert(page, /입력되지 않은 품목입니다.*저장 여부를 확인해야 할 품목입니다/s);
  await expect(cell(page, 2, 'ITM_CD')).toHaveText('CN603');
  await expect(cell(page, 3, 'ITM_CD')).toHaveText('');
  await expect(cell(page, 4, 'SEQ')).toHaveCount(0);
  expect(lines(server, (await value(page, '출고번호').textContent())!)).toEqual(['1 CN602 1 W11', '2 CN603 1 W11']);
});

test('a posted shipment stays locked, whatever its state and tax type are called, and names who has no code any more', async ({ page }) => {
  await signIn(page);
  await page.route('**/sales/sales-select?*', async (route) => {
    const reply = await (await route.fetch()).json();
    const named = { SALES_SLIP_ST: '2', SALES_SLIP_ST_NM: '전표발행', VAT_TYPE: '9', PIC_CD: '', PIC_NM: '퇴사자' };
    await route.fulfill({ json: { ...reply, result: reply.result.map((row: object) => ({ ...row, ...named })) } });
  });
  await openMenu(page, '영업관리', '출고수정');
  await page.getByRole('button', { name: '조회', exact: true }).tap();
  await expect(cell(page, 1, 'SALES_NO')).toBeVisible();

  // The same unit again finds the same shipments.
  await page.getByRole('button', { name: '사업장 찾기' }).tap();
  await page.getByRole('checkbox', { name: (await value(page, '사업장').textContent())! }).tap();
  await page.getByRole('button', { name: '확인' }).tap();
  await cell(page, 1, 'SALES_NO').tap();

  await expect(cell(page, 1, 'ITM_CD')).not.toHaveText('');
  await expect(page.getByRole('button', { name: '품목삭제' })).toBeDisabled();
  await expect(page.getByRole('combobox', { name: '과세구분' })).toHaveValue('');
  await expect(value(page, '담당자').last()).toHaveText('퇴사자');
});
