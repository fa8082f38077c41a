import { confirmAlert, expect, openMenu, signIn, test } from './client.ts';
import { hold } from './documents.ts';

test('changes the password, pressing twice', async ({ page, server }) => {
  server.delay = 200;
  await signIn(page);
  await page.getByRole('button', { name: '앱설정' }).tap();
  await page.getByRole('button', { name: '비밀번호 변경' }).tap();
  const save = page.getByRole('button', { name: '저장' });

  await expect(page.getByLabel('기존 비밀번호')).toBeFocused();
  await page.getByLabel('기존 비밀번호').fill('wrong');
  await page.getByLabel('신규 비밀번호').fill('한빛2024!');
  await page.getByLabel('비밀번호 확인').fill('한빛2024');
  await save.tap();
  await confirmAlert(page, '신규 비밀번호와 비밀번호 확인이 동일하지 않습니다.');
  await expect(page.getByLabel('신규 비밀번호')).toBeFocused();

  await page.getByLabel('비밀번호 확인').fill('한빛2024!');
  await save.tap();
  await confirmAlert(page, '기존 비밀번호 오류입니다.');
  await expect(page.getByLabel('기존 비밀번호')).toBeFocused();

  await page.getByLabel('기존 비밀번호').fill('demo');
  await save.dblclick();
  await confirmAlert(page, '변경되었습니다.');
  await expect(page.getByRole('heading', { name: '비밀번호 변경' })).toBeHidden();
  const check = await page.request.post(`${server.url}/users/user-check`, { data: { ID_USER: 'demo', PW_USER: '한빛2024!' } });
  expect(await check.json()).toMatchObject({ errorcode: '' });
});

test('chooses other defaults in the search dialog', async ({ page, server }) => {
  await signIn(page);
  await openMenu(page, '재고관리', '사용자기준정보');

  const lists = await hold(page, '**/common/help-dialog*');
  await page.getByRole('button', { name: '출고창고: 찾기' }).tap();
  // Whoever has keys types before there is anything to see.
  await expect(page.getByLabel('검색내용')).toBeFocused();
  await page.keyboard.type('냉');
  lists.release();
  await expect(page.getByRole('button', { name: '완제품창고' })).toBeHidden();
  await page.keyboard.press('Enter');
  await expect(page.locator('ion-modal .item'), 'in the own unit').toHaveText([/냉장창고/, /냉동창고/]);
  await page.getByRole('button', { name: '냉동창고' }).tap();

  await page.getByRole('button', { name: '저장' }).tap();
  await confirmAlert(page, '저장되었습니다.');
  expect(server.query(`SELECT * FROM USER_DEFAULT WHERE ID_USER = 'demo' AND CORP_CODE = '1000'`)).toMatchObject([
    { DEPT_CD: 'D11', IN_STORAGE_CD: 'W12', OUT_STORAGE_CD: 'W14' },
  ]);
});
