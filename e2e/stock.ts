import type { Page } from '@playwright/test';
import type { ErpServer } from '../erp-server/server.ts';
import { expect, openMenu } from './client.ts';
import { closePage, swipeTo, turnTo } from './documents.ts';

/** What the server's books say, by warehouse or "warehouse location". */
export const stockOf = (server: ErpServer, item: string): Record<string, number> =>
  Object.fromEntries(
    server
      .query(
        `SELECT STORAGE_CD || coalesce(' ' || nullif(LCT_CD, ''), '') PLACE, sum(QTY) QTY FROM MOVEMENT
         WHERE CORP_CODE = '1000' AND ITM_CD = :item GROUP BY PLACE HAVING QTY <> 0`,
        { item },
      )
      .map(({ PLACE, QTY }) => [PLACE, QTY]),
  );

/** What lies in the warehouse, wherever there. */
export const stockIn = (server: ErpServer, storage: string, item: string): number =>
  Object.entries(stockOf(server, item))
    .filter(([place]) => place.split(' ')[0] === storage)
    .reduce((total, [, quantity]) => total + quantity, 0);

/** Somebody else brings goods to a warehouse, or takes some from it. */
export const moveStock = (server: ErpServer, storage: string, item: string, QTY: number, location = ''): unknown =>
  server.query("INSERT INTO STOCK VALUES ('1000', :storage, :location, :item, '', :QTY)", { storage, location, item, QTY });

/** Others sell or use up all but one of what lies in the warehouse. */
export const leaveOne = (server: ErpServer, storage: string, item: string): unknown =>
  moveStock(server, storage, item, 1 - stockIn(server, storage, item));

/** What a stock inquiry shows for the item, by the innermost places of the mode; unless told otherwise, by the warehouses' locations. */
export async function shownStock(
  page: Page,
  item: string,
  { group = '재고관리', inquiry = '재고조회', mode = '장소재고', place = 'LCT_NM' } = {},
): Promise<Record<string, number>> {
  await openMenu(page, group, inquiry);
  await turnTo(page, mode);
  const front = page.locator('tovi-stock-list:visible');
  await front.getByRole('textbox', { name: '품번/품명/규격' }).fill(item);
  await front.getByRole('button', { name: '조회', exact: true }).tap();
  const column = async (field: string): Promise<string[]> => {
    await swipeTo(page, 1, field);
    return front.locator(`[row-index] [col-id="${field}"]`).allTextContents();
  };
  const places = await column(place);
  const quantities = await column('INV_QTY');
  // Figures go with the criteria that they were found by.
  await front.getByRole('textbox', { name: '품번/품명/규격' }).fill('');
  await expect(front.locator('[row-index]')).toHaveCount(0);
  await closePage(page);
  return Object.fromEntries(places.map((place, at) => [place, Number(quantities[at]!.replaceAll(',', ''))]));
}
