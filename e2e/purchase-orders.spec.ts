import type { Page } from '@playwright/test';
import type { ErpServer } from '../erp-server/server.ts';
import { confirmAlert, expect, openMenu, signIn, systemAlerts, test } from './client.ts';
import { cell, closePage, enterNumber, pickItem, refuseNext, scanItems, swipeTo, tick, value } from './documents.ts';

const lines = (server: ErpServer, order: string) =>
  server
    .query('SELECT ITM_CD, PO_QTY, PO_AMT_SUM FROM PM_PO_LINE WHERE PO_NO = :order ORDER BY ITM_LINE_NO', { order })
    .map((line) => Object.values(line).join(' '));
const head = (server: ErpServer, order: string) => ({ ...server.query('SELECT * FROM PM_PO WHERE PO_NO = :order', { order })[0] });
const orderOf = (server: ErpServer, memo: string) =>
  String(server.query('SELECT PO_NO FROM PM_PO WHERE MEMO = :memo', { memo })[0]!['PO_NO']);

async function newOrder(page: Page): Promise<string> {
  await expect(value(page, '발주번호')).toHaveText(/^PO\d+$/);
  return (await value(page, '발주번호').textContent())!;
}

async function search(page: Page): Promise<void> {
  await page.getByRole('button', { name: '조회', exact: true }).tap();
  await expect(cell(page, 1, 'PO_NO')).toBeVisible();
}

test('an order is entered, corrected, confirmed, closed, reopened and looked up', async ({ page, server }) => {
  const heard = systemAlerts(page);
  await signIn(page);
  await openMenu(page, '구매관리', '발주입력');
  await pickItem(page, 1, '천일염');
  const order = await newOrder(page);
  await enterNumber(page, 1, 'PO_QTY', '10');
  await scanItems(page, '18801470003664');
  await expect(cell(page, 2, 'ITM_NM')).toHaveText('멸치액젓');
  await closePage(page);
  // The user's own supplier and purchase price type, and a box of twelve.
  expect(head(server, order)).toMatchObject({ CUST_CD: 'V0001', UC_TYPE: 'P1', PO_CF_ST: '0', PO_CLS_ST: '1' });
  expect(lines(server, order)).toEqual(['SP802 10 34100', 'SP803 12 51480']);

  await openMenu(page, '구매관리', '발주수정');
  await search(page);
  await page.getByText(order).tap();
  await enterNumber(page, 1, 'PO_QTY', '8');
  await page.getByRole('button', { name: '거래처 찾기' }).last().tap();
  await page.getByPlaceholder('검색내용').fill('장단콩');
  await page.getByPlaceholder('검색내용').press('Enter');
  await page.getByText('파주장단콩마을').tap();
  await tick(page, 2);
  await page.getByRole('button', { name: '품목삭제' }).tap();
  await confirmAlert(page, '삭제하시겠습니까?');
  await confirmAlert(page, /삭제되었습니다(?!\.)/);
  await closePage(page);
  await expect(cell(page, 1, 'CUST_NM')).toHaveText('파주장단콩마을');
  expect(head(server, order)['CUST_CD']).toBe('V0004');
  expect(lines(server, order)).toEqual(['SP802 8 27280']);

  for (const [button, act, column, state] of [
    ['발주 확정', '확정', 'PO_CF_ST', '1'],
    ['발주 마감', '마감', 'PO_CLS_ST', '3'],
    ['마감 취소', '마감취소', 'PO_CLS_ST', '1'],
  ] as const) {
    if (column === 'PO_CF_ST') await tick(page, 1);
    await page.getByRole('button', { name: button }).tap();
    await confirmAlert(page, `${act}하시겠습니까?`);
    await confirmAlert(page, `${act}되었습니다.`);
    expect(head(server, order)[column]).toBe(state);
  }
  await closePage(page);

  await openMenu(page, '구매관리', '발주조회');
  await search(page);
  await page.getByText(order).tap();
  await expect(value(page, '발주확정')).toHaveText('확정');
  await expect(value(page, '발주마감')).toHaveText('진행');
  await swipeTo(page, 1, 'PO_QTY');
  await expect(cell(page, 1, 'PO_QTY')).toHaveText('8');
  expect(heard).toEqual([]);
});

test('orders that may not change lose their tick, and the others change', async ({ page, server }) => {
  const heard = systemAlerts(page);
  await signIn(page);
  await openMenu(page, '구매관리', '발주수정');
  await search(page);
  await page.getByRole('button', { name: '발주 확정' }).tap();
  await expect.poll(() => heard).toEqual(['선택된 항목이 존재하지 않습니다.']);

  // Of all orders only today's and the one that production asked for are neither confirmed nor on hold.
  await page.getByRole('columnheader').getByRole('checkbox').tap();
  await refuseNext(page, '**/po-cfst-check?*', '다른 사용자가 작업 중입니다.');
  await page.getByRole('button', { name: '발주 확정' }).tap();
  await expect.poll(() => heard.slice(1)).toEqual(['다른 사용자가 작업 중입니다.']);
  await page.getByRole('button', { name: '발주 확정' }).tap();
  await confirmAlert(page, '확정 불가 LIST는 제외합니다.');
  await confirmAlert(page, '확정되었습니다.');
  await expect(page.getByRole('row').getByRole('checkbox', { checked: true })).toHaveCount(2);
  expect(head(server, orderOf(server, '생산팀 요청분'))).toMatchObject({ PO_CF_ST: '1' });
  expect(head(server, orderOf(server, '단가 협의중'))).toMatchObject({ PO_CF_ST: '0', PO_CLS_ST: '2' });

  await page.getByRole('button', { name: '발주 확정' }).tap();
  await expect.poll(() => heard.slice(2)).toEqual(['확정 불가 LIST는 제외합니다.', '확정 LIST가 없습니다.']);
  await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(0);
});

test('an order from a purchase request keeps its items, and grows no further than what was asked for', async ({ page, server }) => {
  const heard = systemAlerts(page);
  await signIn(page);
  await openMenu(page, '구매관리', '발주수정');
  await search(page);
  await page.getByText('신안천일염').tap();
  await expect(page.getByRole('button', { name: 'BARCODE(자동)' })).toBeDisabled();
  await expect(page.getByRole('button', { name: '품목삭제' })).toBeDisabled();
  await expect(cell(page, 1, 'ITM_NM').getByRole('button')).toBeDisabled();
  await enterNumber(page, 1, 'PO_QTY', '201');
  await expect.poll(() => heard).toEqual(['발주수량이 발주요청수량보다 큽니다.']);
  await enterNumber(page, 1, 'PO_QTY', '200');
  await closePage(page);
  expect(lines(server, orderOf(server, '생산팀 요청분'))[0]).toBe('SP802 200 682000');
});

test('a quantity for what somebody else has deleted goes to no other line', async ({ page, server }) => {
  const heard = systemAlerts(page);
  await signIn(page);
  await openMenu(page, '구매관리', '발주수정');
  await search(page);
  const order = orderOf(server, '김장 원료 2차');
  await page.getByText(order).tap();
  await swipeTo(page, 2, 'PO_QTY');
  server.query('DELETE FROM PM_PO_LINE WHERE PO_NO = :order AND ITM_LINE_NO = 1', { order });
  await enterNumber(page, 1, 'PO_QTY', '7');
  await expect.poll(() => heard).toEqual(['다른 사용자가 해당 발주라인을 삭제 하였습니다.']);
  await expect(cell(page, 1, 'ITM_NM')).toHaveText('무');
  await expect(cell(page, 1, 'PO_QTY')).toHaveText('20');
  await enterNumber(page, 1, 'PO_QTY', '7');
  await closePage(page);
  expect(lines(server, order)).toEqual(['RM903 7 119350']);
});

/** Somebody else's doing, while the order is open on the screen: the next change tells. */
const meanwhile = {
  'is confirmed': { state: { PO_CF_ST: '1' }, label: '발주확정', shown: '확정', changed: 'line' },
  'is put on hold': { state: { PO_CLS_ST: '2' }, label: '발주마감', shown: '보류', changed: 'head' },
  'is closed': { state: { PO_CLS_ST: '3' }, label: '발주마감', shown: '마감', changed: 'line' },
};
for (const [happens, { state, label, shown, changed }] of Object.entries(meanwhile)) {
  test(`an order that ${happens} by somebody else while its ${changed} is changed`, async ({ page, server }) => {
    const heard = systemAlerts(page);
    await signIn(page);
    await openMenu(page, '구매관리', '발주수정');
    await search(page);
    const order = orderOf(server, '김장 원료 2차');
    await page.getByText(order).tap();
    await expect(cell(page, 3, 'ITM_NM')).toBeVisible();
    const before = [head(server, order), lines(server, order)];
    const [[column, code]] = Object.entries(state) as [[string, string]];
    server.query(`UPDATE PM_PO SET ${column} = :code WHERE PO_NO = :order`, { order, code });

    if (changed === 'line') await enterNumber(page, 1, 'PO_QTY', '7');
    else {
      await page.getByRole('button', { name: '담당자 찾기' }).last().tap();
      await page.getByText('박지우').tap();
    }
    await expect.poll(() => heard).toEqual([`발주${shown} 되어 수정 할 수 없습니다.`]);
    await expect(value(page, label)).toHaveText(shown);
    await expect(value(page, '담당자').last()).toHaveText('정다인');
    await expect(cell(page, 3, 'SEQ')).toHaveCount(0);
    await expect(page.getByRole('button', { name: '품목삭제' })).toBeDisabled();
    await swipeTo(page, 1, 'PO_QTY');
    await expect(cell(page, 1, 'PO_QTY')).toHaveText('40');
    await closePage(page);

    await swipeTo(page, 1, `${column}_NM`);
    await expect(cell(page, 1, `${column}_NM`)).toHaveText(shown);
    expect([head(server, order), lines(server, order)]).toEqual([{ ...before[0], ...state }, before[1]]);
  });
}
