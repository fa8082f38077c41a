import type { Page } from '@playwright/test';
import type { ErpServer } from '../erp-server/server.ts';
import { confirmAlert, expect, openMenu, scan, signIn, systemAlerts, test } from './client.ts';
import { cell, closePage, enterNumber, pick, pickItem, pickLot, press, refuseNext, scanItems, swipeTo, tick, value } from './documents.ts';
import { shownStock } from './stock.ts';

/** What a journey has made: nobody is in charge of it, as of what there was before. */
const results = (server: ErpServer) => server.query("SELECT * FROM PD_MFG WHERE PIC_CD = '' ORDER BY PS_NO");
const lines = (server: ErpServer, result: unknown) =>
  server
    .query('SELECT ITM_CD, QTY_SUM, CPT_QTY, DFT_QTY, DFT_CD, ETC2 FROM PD_MFG_LINE WHERE PS_NO = :result ORDER BY ITM_LINE_NO', { result })
    .map((line) => Object.values(line).join(' ').trim());

/** Criteria take several at once. */
async function pickCriterion(page: Page, field: string, name: string): Promise<void> {
  await pick(page, field, name);
  await page.getByRole('button', { name: '확인' }).tap();
}

async function openStep(page: Page, order: string): Promise<void> {
  await openMenu(page, '생산관리', '작업실적입력(지시적용)');
  await pickCriterion(page, '공정', '버무림');
  await page.getByRole('button', { name: '조회', exact: true }).tap();
  await page.getByText(order, { exact: true }).tap();
  await expect(value(page, '지시번호')).toHaveText(order);
}

async function pickDefect(page: Page, row: number, defect: string): Promise<void> {
  await swipeTo(page, row, 'DFT_NM');
  await cell(page, row, 'DFT_NM').getByRole('button', { name: '찾기' }).tap();
  await page.locator('search-list').getByText(defect, { exact: true }).tap();
}

async function post(page: Page): Promise<void> {
  await page.getByRole('button', { name: '실적처리', exact: true }).tap();
  await confirmAlert(page, '실적처리하시겠습니까?');
}

test('a step of a work order reported in two goes, corrected and looked up', async ({ page, server }) => {
  await signIn(page);
  await openStep(page, 'PD0001');
  await expect(value(page, '이동공정')).toHaveText('포장');
  // All choices can be seen, though little of the grid is.
  await cell(page, 1, 'QC_YN_NM').tap();
  const inspection = await page.locator('.choices button').last().boundingBox();
  await page.touchscreen.tap(inspection!.x + 20, inspection!.y + 30);
  await expect(cell(page, 1, 'QC_YN_NM')).toHaveText('검사');
  await enterNumber(page, 1, 'CPT_QTY', '40');
  await enterNumber(page, 1, 'DFT_QTY', '3');
  await page.getByRole('button', { name: '실적처리', exact: true }).tap();
  await confirmAlert(page, '불량수량 존재시 불량코드는 필수 입력항목입니다.');
  await pickDefect(page, 1, '중량미달');
  await post(page);
  await confirmAlert(page, '실적처리되었습니다.');
  await expect(page.getByRole('button', { name: '실적처리', exact: true })).toBeDisabled();
  await closePage(page);

  // The list shows what the step has now.
  await swipeTo(page, 2, 'PRO_CPT_QTY');
  await expect(page.locator('[col-id="PRO_CPT_QTY"]').filter({ hasText: '98' })).toBeVisible();
  // Where the goods go next is asked again when they are booked.
  await page.route('**/pd-mfg-to-rel-select?*', (route) => route.abort(), { times: 2 });
  await page.getByText('PD0001', { exact: true }).first().tap();
  await confirmAlert(page, '서버에 연결할 수 없습니다.');
  // It leaves a destination that was chosen meanwhile.
  await pick(page, '이동공장', '장류공장');
  await pick(page, '이동공정', '충전');
  await enterNumber(page, 1, 'CPT_QTY', '30');
  await swipeTo(page, 1, 'ETC2');
  await cell(page, 1, 'ETC2').tap();
  await page.keyboard.type('late');
  await page.keyboard.press('Enter');
  await enterNumber(page, 2, 'CPT_QTY', '22');
  await press(page, '실적처리');
  await confirmAlert(page, '서버에 연결할 수 없습니다.');
  await post(page);
  await confirmAlert(page, '실적처리되었습니다.');
  await closePage(page);
  await closePage(page);

  const [first, second, ...others] = results(server).map((result) => String(result['PS_NO']));
  expect(others).toEqual([]);
  expect(lines(server, first)).toEqual(['KC103 43 40 3 X2']);
  expect(lines(server, second)).toEqual(['KC103 30 30   late', 'KC103 22 22']);
  expect(results(server).map((result) => result['TO_PRC_CD'])).toEqual(['P13', 'P22']);

  await openMenu(page, '생산관리', '작업실적수정');
  await pickCriterion(page, '공정', '버무림');
  await page.getByRole('button', { name: '조회', exact: true }).tap();
  await page.getByText(first!).tap();
  await enterNumber(page, 1, 'CPT_QTY', '41');
  await pick(page, '담당자', '박지우');
  await closePage(page);
  await swipeTo(page, 2, 'PIC_NM');
  await expect(cell(page, 2, 'PIC_NM')).toHaveText('박지우');
  // Somebody else has deleted the other one: what the list knows of its head goes, but for the unit.
  await cell(page, 1, 'PIC_NM').tap();
  await expect(cell(page, 2, 'ITM_CD')).toHaveText('KC103');
  server.query('DELETE FROM PD_MFG WHERE PS_NO = :second', { second });
  await enterNumber(page, 1, 'CPT_QTY', '31');
  await confirmAlert(page, '다른 사용자가 해당 실적번호를 삭제 하였습니다.');
  await closePage(page);
  await expect(cell(page, 1, 'TO_WKS_NM')).toHaveText('');
  await swipeTo(page, 1, 'BIZ_NM');
  await expect(cell(page, 1, 'BIZ_NM')).toHaveText('이천본사');
  await closePage(page);
  expect(lines(server, first)).toEqual(['KC103 44 41 3 X2']);

  await openMenu(page, '생산관리', '작업실적조회');
  await pickCriterion(page, '공장', '장류공장');
  await press(page, '조회');
  await confirmAlert(page, '조회조건을 만족하는 데이터가 존재하지 않습니다.');
  // Whoever takes the factory away keeps the process; whoever chooses none in its place chooses the process anew.
  await pickCriterion(page, '공장', '김치공장');
  await pickCriterion(page, '공정', '포장');
  await page.getByRole('button', { name: '공장 지우기' }).tap();
  await expect(value(page, '공정')).toHaveText('포장');
  await pickCriterion(page, '공장', '김치공장');
  await pickCriterion(page, '공정', '포장');
  await page.getByRole('button', { name: '공장 찾기' }).tap();
  await page.getByRole('button', { name: '확인' }).tap();
  await expect(value(page, '공정')).toHaveText('');
  await page.getByRole('button', { name: '조회', exact: true }).tap();
  await page.getByText(first!).tap();
  await expect(value(page, '담당자').last()).toHaveText('박지우');
  await swipeTo(page, 1, 'QTY_SUM');
  await expect(cell(page, 1, 'QTY_SUM')).toHaveText('44');
});

test('what one step has made lies at the next one', async ({ page }) => {
  await signIn(page);
  const onFloor = (mode: string, place: string) => shownStock(page, 'KC103', { group: '생산관리', inquiry: '생산재고조회', mode, place });
  expect(await onFloor('공정재고', 'PRC_NM')).toEqual({ 버무림: 90, 포장: 58 });

  await openStep(page, 'PD0001');
  await enterNumber(page, 1, 'CPT_QTY', '40');
  await enterNumber(page, 1, 'DFT_QTY', '3');
  await pickDefect(page, 1, '중량미달');
  await post(page);
  await confirmAlert(page, '실적처리되었습니다.');
  await closePage(page);
  await closePage(page);
  expect(await onFloor('공장재고', 'FACTORY_NM')).toEqual({ 김치공장: 145 });
  expect(await onFloor('작업장재고', 'WKS_NM')).toEqual({ '버무림 1라인': 47, '포장 1라인': 98 });
});

test('the middle one of three results refused', async ({ page, server }) => {
  await signIn(page);
  // Results can be booked though the server doesn't say what follows the step.
  const unknown = { errorcode: 'ERR_99', errorMsg: '다음 공정을 확인할 수 없습니다.', result: [] };
  await page.route('**/pd-mfg-to-rel-select?*', (route) => route.fulfill({ json: unknown }));
  await openStep(page, 'PD0002');
  await confirmAlert(page, unknown.errorMsg);
  await pick(page, '입고창고', '냉장창고');
  for (const [index, quantity] of ['10', '20', '30'].entries()) {
    await enterNumber(page, index + 1, 'CPT_QTY', quantity);
    if (index === 2) break;
    await swipeTo(page, index + 1, 'ETC2');
    await cell(page, index + 1, 'ETC2').tap();
    await page.keyboard.press('Enter');
  }
  const refusal = { errorcode: 'ERR_99', errorMsg: '잠시 후 다시 시도하세요.', result: [] };
  let refused = 20;
  await page.route('**/pd-inv/pd-mfg-ps-make', (route) =>
    (route.request().postDataJSON() as { CPT_QTY: number }).CPT_QTY === refused ? route.fulfill({ json: refusal }) : route.continue(),
  );
  await post(page);
  await confirmAlert(page, refusal.errorMsg);
  await confirmAlert(page, unknown.errorMsg);
  const [result] = results(server);
  expect(lines(server, result!['PS_NO'])).toEqual(['KC101 10 10']);
  await swipeTo(page, 1, 'CPT_QTY');
  await expect(cell(page, 1, 'CPT_QTY')).toHaveText('20');
  await expect(cell(page, 2, 'CPT_QTY')).toHaveText('30');
  await expect(cell(page, 3, 'SEQ')).toHaveCount(0);

  refused = 30;
  await post(page);
  await confirmAlert(page, refusal.errorMsg);
  await confirmAlert(page, unknown.errorMsg);
  expect(results(server)).toHaveLength(1);
  // The last one was made on another day.
  await press(page, '실적일자 찾기');
  await page.locator('tovi-calendar .days button:not([aria-current])').first().tap();
  await page.unroute('**/pd-inv/pd-mfg-ps-make');
  await post(page);
  await confirmAlert(page, '실적처리되었습니다.');
  expect(results(server)).toHaveLength(2);
  expect(lines(server, result!['PS_NO'])).toEqual(['KC101 10 10', 'KC101 20 20']);
});

test('results without an order, with the material that they have used up', async ({ page, server }) => {
  await signIn(page);
  await openMenu(page, '생산관리', '작업실적입력');
  const handling = page.getByRole('combobox', { name: '실적처리' });
  for (const [unit, storage] of [
    ['부산지점', ''],
    ['이천본사', '원부자재창고'],
  ] as const) {
    await pick(page, '사업장', unit);
    for (const kind of ['재고', '입고']) await handling.selectOption(kind);
    await expect(handling).toHaveValue('2');
    await expect(value(page, '입고창고'), 'the own one, in the own unit').toHaveText(storage);
  }
  await pick(page, '공장', '김치공장');
  await pick(page, '공정', '버무림');
  await pick(page, '입고창고', '냉장창고');
  await pickItem(page, 1, '총각김치');
  await enterNumber(page, 1, 'CPT_QTY', '10');
  const lots = page.waitForRequest(/P_HELP_ID=PD_LOT_INFO.*&P_CODE4=F1&/);
  await pickLot(page, 1, 'KC111-01');
  await lots;
  await scanItems(page, '8801470001359', '8801470002196');
  await expect(cell(page, 3, 'ITM_NM')).toHaveText('메밀국수');

  // Whether scanned items have a bill of materials, only the server knows.
  await page.context().setOffline(true);
  await press(page, '실적/투입처리');
  await confirmAlert(page, '인터넷 연결을 확인하십시오.');
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  await page.context().setOffline(false);
  // First the lines are shown as the server has them.
  await Promise.all([page.waitForResponse('**/pd-mfg-select?*'), press(page, '실적/투입처리')]);
  await press(page, '실적/투입처리');
  await confirmAlert(page, '품목코드 [MY301]는(은) BOM미등록 품목입니다.');
  await page.locator('[row-index="2"]').getByRole('checkbox').last().tap();
  await page.getByRole('button', { name: '품목삭제' }).tap();
  await confirmAlert(page, '삭제하시겠습니까?');
  await confirmAlert(page, '삭제되었습니다.');

  await refuseNext(page, '**/pd-mfg-mat-input', '투입할 자재가 부족합니다.');
  for (const answer of ['투입할 자재가 부족합니다.', '실적/투입처리되었습니다.']) {
    await expect(value(page, '실적/투입처리')).toHaveText('N');
    await press(page, '실적/투입처리');
    await confirmAlert(page, '실적/투입처리하시겠습니까?');
    await confirmAlert(page, answer);
  }
  await expect(value(page, '실적/투입처리')).toHaveText('Y');
  await expect(page.getByRole('button', { name: '품목삭제' })).toBeDisabled();
  await expect(cell(page, 3, 'SEQ')).toHaveCount(0);
  const [result] = results(server);
  expect(server.query('SELECT ITM_CD, QTY FROM PD_INPUT WHERE PS_NO = :PS_NO', result).map(Object.values)).toContainEqual(['PK951', 11]);
});

test('steps closed on a day and opened again', async ({ page, server }) => {
  const notices = systemAlerts(page);
  const steps = () =>
    server.query("SELECT PRO_ST, PRO_CLS_DT FROM PD_PRO WHERE PD_NO IN ('PD0002', 'PD0003') ORDER BY PD_NO").map(Object.values);
  await signIn(page);
  await openMenu(page, '생산관리', '작업실적입력(지시적용)');
  await pickCriterion(page, '공정', '버무림');
  await page.getByRole('button', { name: '조회', exact: true }).tap();
  const rowOf = async (order: string) =>
    Number(await page.locator('.ag-row', { has: page.getByText(order, { exact: true }) }).getAttribute('row-index')) + 1;
  const rows = [await rowOf('PD0002'), await rowOf('PD0003')] as const;
  for (const row of rows) await tick(page, row);
  await page.getByRole('button', { name: 'REL마감', exact: true }).tap();
  await expect.poll(() => notices.splice(0)).toEqual(['마감일은 등록해야 합니다.']);

  await cell(page, rows[0], 'PRO_CLS_DT').getByRole('button', { name: '찾기' }).tap();
  await page.locator('tovi-calendar [aria-current=date]').tap();
  await page.getByRole('button', { name: 'REL마감', exact: true }).tap();
  await confirmAlert(page, '마감하시겠습니까?');
  await confirmAlert(page, '마감되었습니다.');
  await expect(cell(page, rows[0], 'PRO_CLS_DT').getByRole('button')).toHaveCount(0);
  expect(steps()).toEqual([
    ['3', expect.stringMatching(/^\d{8}$/)],
    ['1', ''],
  ]);

  for (const row of rows) await tick(page, row);
  await page.getByRole('button', { name: 'REL마감취소' }).tap();
  await confirmAlert(page, '마감취소하시겠습니까?');
  await confirmAlert(page, '마감취소되었습니다.');
  expect(notices).toEqual(['지시상태 마감이 아닌 항목은 체크해제 하였습니다.']);
  expect(steps()[0]).toEqual(['2', '']);
});

test('whole results deleted, but for those that others need', async ({ page, server }) => {
  const notices = systemAlerts(page);
  // What one of them brought into the cold store has left it again.
  server.query("UPDATE PD_MFG SET MAT_INPUT_YN = '0'");
  server.query("UPDATE STOCK SET QTY = -10 WHERE ITM_CD = 'KC111' AND STORAGE_CD = 'W13'");
  await signIn(page);
  await openMenu(page, '생산관리', '작업실적수정');
  await pickCriterion(page, '공정', '버무림');
  await page.getByRole('button', { name: '조회', exact: true }).tap();
  await swipeTo(page, 3, 'PS_SEC_NM');
  await expect(cell(page, 3, 'PS_SEC_NM')).toHaveText('이동');
  for (const row of [1, 2, 3]) await tick(page, row);
  await page.getByRole('button', { name: '실적삭제' }).tap();
  await confirmAlert(page, '삭제하시겠습니까?');
  await confirmAlert(page, '삭제되었습니다.');
  expect(notices).toEqual(['삭제 불가 LIST는 제외합니다.', '(-)재고통제적용된 LIST는 제외합니다.']);
  await expect(cell(page, 2, 'PS_SEC_NM')).toHaveText('입고');
  await expect(cell(page, 3, 'SEQ')).toHaveCount(0);
  expect(server.query("SELECT ETC1 FROM PD_MFG WHERE PRC_CD = 'P12' AND PD_NO <> ''")).toEqual([]);
});

test('a worker scans a release and sees what was reported for it', async ({ page, server }) => {
  await signIn(page);
  await openMenu(page, '생산관리', '작업실적등록(작업자)');
  const field = page.getByRole('textbox', { name: 'REL번호' });
  await scan(page, 'PD0005-1');
  await confirmAlert(page, '조회조건을 만족하는 데이터가 존재하지 않습니다.');
  await expect(field).toHaveValue('PD0005-1');

  // Of several scans the last one opens its page, and no other is beneath it.
  server.delay = 1000;
  for (const release of ['PD0001-1', 'PD0001-2', 'PD0001-2']) {
    await scan(page, release);
    await page.waitForTimeout(100);
  }
  await expect(value(page, '이동공정')).toHaveText('포장');
  await expect(cell(page, 1, 'ITM_CD')).toHaveText('KC103');
  await closePage(page);
  await expect(field).toBeFocused();
  await expect(value(page, '이동공정')).toHaveCount(0);
  await expect(field).toHaveValue('');
});

test('a stored result grows and shrinks as far as its sales order and its inspection let it', async ({ page, server }) => {
  const notices = systemAlerts(page);
  const openResult = async (row: number, item: string): Promise<void> => {
    await cell(page, row, 'PS_NO').tap();
    await expect(cell(page, 1, 'ITM_NM')).toHaveText(item);
    await swipeTo(page, 1, 'CPT_QTY');
  };
  await signIn(page);
  await openMenu(page, '생산관리', '작업실적수정');
  await pickCriterion(page, '공정', '버무림');
  await page.getByRole('button', { name: '조회', exact: true }).tap();
  // 60 were made for an order that has 50 left.
  await openResult(3, '배추김치');
  await enterNumber(page, 1, 'CPT_QTY', '109');
  await expect.poll(() => notices.splice(0)).toEqual(['실적수량이 적용된 적용가능 수주수량보다 큽니다.']);
  await expect(cell(page, 1, 'CPT_QTY')).toHaveText('58');
  await enterNumber(page, 1, 'CPT_QTY', '108');
  // A defect that is taken away has to be replaced first: whoever leaves without another one leaves the old one as it was.
  await swipeTo(page, 1, 'DFT_NM');
  await cell(page, 1, 'DFT_NM').getByRole('button', { name: '지우기' }).tap();
  await confirmAlert(page, '불량수량 존재시 불량코드는 필수 입력항목입니다.');
  await closePage(page);
  await confirmAlert(page, '불량수량 존재시 불량코드는 필수 입력항목입니다.');
  await closePage(page);

  // Another way for the goods is only half chosen: whoever leaves is told that it isn't saved, once.
  await openResult(2, '열무김치');
  const handling = page.getByRole('combobox', { name: '실적처리' }).last();
  await handling.selectOption('이동');
  await closePage(page);
  await confirmAlert(page, '실적정보를 등록하시기 바랍니다.');
  await closePage(page);

  // 50 of 80 were inspected.
  await openResult(2, '열무김치');
  await expect(handling).toHaveValue('2');
  await enterNumber(page, 1, 'CPT_QTY', '49');
  await expect.poll(() => notices.splice(0)).toEqual(['실적수량이 적용된 실적검사수량보다 작습니다.']);
  await enterNumber(page, 1, 'CPT_QTY', '50');
  await expect(cell(page, 1, 'CPT_QTY')).toHaveText('50');
  // Somebody else books its material.
  server.query("UPDATE PD_MFG SET MAT_INPUT_YN = '1' WHERE ETC1 = '오전 작업분'");
  await enterNumber(page, 1, 'CPT_QTY', '70');
  await confirmAlert(page, '실적/투입처리되여 수정할 수 없습니다.');
  await expect(value(page, '실적/투입처리')).toHaveText('Y');
  await expect(cell(page, 1, 'CPT_QTY')).toHaveText('50');
  await expect(page.getByRole('button', { name: '품목삭제' })).toBeDisabled();

  const stored = "SELECT ITM_CD, QTY_SUM, DFT_CD FROM PD_MFG_LINE WHERE ITM_CD IN ('KC103', 'KC141') ORDER BY PS_NO";
  expect(server.query(stored).map(Object.values)).toEqual([
    ['KC103', 150, ''],
    ['KC103', 110, 'X2'],
    ['KC141', 50, ''],
  ]);
});
