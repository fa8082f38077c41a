import type { Page } from '@playwright/test';
import { expect, openMenu, signIn, test } from './client.ts';
import { cell, pickItem, swipeTo } from './documents.ts';

/** Each syllable grows letter by letter, as the Korean input method writes it. */
async function typeKorean(page: Page, ...syllables: string[][]): Promise<void> {
  const session = await page.context().newCDPSession(page);
  for (const letters of syllables) {
    for (const text of letters) await session.send('Input.imeSetComposition', { text, selectionStart: 1, selectionEnd: 1 });
    await session.send('Input.insertText', { text: letters.at(-1)! });
  }
  await session.detach();
}

test('Korean typed into a cell is stored as it was typed', async ({ page, server }) => {
  await signIn(page);
  await openMenu(page, '영업관리', '수주입력');
  await pickItem(page, 1, '참치캔');
  await pickItem(page, 2, '배추김치');
  await swipeTo(page, 1, 'ETC');
  const stored = () =>
    server
      .query('SELECT ETC FROM PM_SO_LINE WHERE SO_NO = (SELECT max(SO_NO) FROM PM_SO) ORDER BY ITM_LINE_NO')
      .map(({ ETC }) => ETC || '');

  await cell(page, 1, 'ETC').tap();
  await typeKorean(page, ['ㄱ', '가'], ['ㄴ', '나']);
  await page.keyboard.press('Enter');
  await expect.poll(stored).toEqual(['가나', '']);

  // Enter has moved the focus down to a cell that isn't open: what is typed there must not go in by half.
  await expect(cell(page, 2, 'ETC')).toBeFocused();
  await page.keyboard.press('r');
  await typeKorean(page, ['ㄱ', '가']);
  await cell(page, 2, 'ETC').tap();
  await typeKorean(page, ['ㄷ', '다'], ['ㄹ', '라']);
  await cell(page, 1, 'ETC').tap();
  await expect.poll(stored).toEqual(['가나', '다라']);
});
