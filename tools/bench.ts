// Tells how long a user waits on a phone-sized screen with a processor six times slower than this one. It judges nothing.
import { chromium, devices, type Browser, type Page } from '@playwright/test';
import { openMenu, scan, signIn } from '../e2e/client.ts';
import { startErpServer, type ErpServer } from '../erp-server/server.ts';
import { chromiumPath, installBrowser } from './browser.ts';
import { buildClient, clientFolder } from './client-build.ts';

const SLOWDOWN = 6;
const RUNS = 5;

const waits: Record<string, (page: Page, server: ErpServer) => Promise<number | number[]>> = {
  'start to usable sign-in page': async (page, { url }) => {
    await page.addInitScript(watchFor, { sign: '[placeholder="User ID"]', since: 0 });
    await slowDown(page);
    await page.goto(url);
    return waited(page);
  },

  'menu entry to page': async (page, { url }) => {
    await page.goto(url);
    await signIn(page);
    await page.getByRole('button', { name: '영업관리' }).tap();
    return timed(page, '.ag-row', () => openMenu(page, '영업관리', '수주입력'));
  },

  'opening an order of 10 lines': (page, server) => openOrder(page, server, 10),
  'opening an order of 1,000 lines': (page, server) => openOrder(page, server, 1000),

  'scan to row, 1,000 rows in the grid': async (page, { url }) => {
    await page.goto(url);
    await signIn(page);
    await openMenu(page, '영업관리', '수주입력');
    await page.getByRole('button', { name: 'BARCODE(자동)' }).tap();
    await page.getByRole('textbox', { name: 'BARCODE' }).evaluate(fillGrid, 1000);
    await page.locator(row(999)).waitFor({ timeout: 0 });

    const times: number[] = [];
    for (let index = 1000; index < 1020; index++) times.push(await timed(page, row(index), () => scan(page, '18801470001073')));
    return times;
  },
};

if (!buildClient() || !installBrowser()) process.exit(1);

const browser = await chromium.launch({ executablePath: chromiumPath() });
console.log(`${RUNS} runs, processor slowed ${SLOWDOWN} times:`.padEnd(45), '  median    95%');
for (const [name, wait] of Object.entries(waits)) {
  const times: number[] = [];
  for (let run = 0; run < RUNS; run++) times.push(...[await inNewClient(browser, wait)].flat());
  times.sort((one, other) => one - other);
  const columns = [0.5, 0.95].map((part) => `${Math.round(times[Math.floor(times.length * part)]!)} ms`.padStart(9));
  console.log(name.padEnd(45), ...columns);
}
await browser.close();

async function inNewClient(browser: Browser, wait: (typeof waits)[string]): Promise<number | number[]> {
  const server = await startErpServer({ client: clientFolder });
  const context = await browser.newContext({ ...devices['Galaxy S8'], viewport: { width: 360, height: 640 }, locale: 'ko-KR' });
  const time = await wait(await context.newPage(), server);
  await context.close();
  await server.close();
  return time;
}

async function openOrder(page: Page, server: ErpServer, lines: number): Promise<number> {
  const [order] = server.query(
    "SELECT SO_NO FROM PM_SO WHERE CORP_CODE = '1000' AND BIZ_CD = '10' AND SO_CLS_ST = '0' ORDER BY SO_NO DESC LIMIT 1",
  );
  server.query(
    `WITH RECURSIVE EXTRA(n) AS (SELECT 101 UNION ALL SELECT n + 1 FROM EXTRA WHERE n < 100 + :lines)
     INSERT INTO PM_SO_LINE (CORP_CODE, SO_NO, ITM_LINE_NO, ITM_CD, SO_QTY, SO_UC, SO_AMT)
     SELECT CORP_CODE, SO_NO, n, ITM_CD, n, SO_UC, n * SO_UC FROM PM_SO_LINE, EXTRA WHERE SO_NO = :SO_NO AND ITM_LINE_NO = 1`,
    { ...order, lines },
  );
  await page.goto(server.url);
  await signIn(page);
  await openMenu(page, '영업관리', '수주수정');
  await page.getByRole('button', { name: '조회', exact: true }).tap();
  return timed(page, '.ag-cell[col-id="SO_QTY"]', () => page.getByText(String(order!['SO_NO'])).tap());
}

function row(index: number): string {
  return `barcode-entry .ag-row[row-index="${index}"]`;
}

/** Runs in the page: so many scans typed one by one would take minutes. */
function fillGrid(field: HTMLElement | SVGElement, rows: number): void {
  for (let scans = 0; scans < rows; scans++) {
    (field as HTMLInputElement).value = '8801470001076';
    field.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
  }
}

/** Milliseconds from the last tap or Enter of `act` to the frame that shows `sign`. */
async function timed(page: Page, sign: string, act: () => Promise<void>): Promise<number> {
  await slowDown(page);
  await page.evaluate(watchFor, { sign });
  await act();
  return waited(page);
}

/** Runs in the page. */
function watchFor({ sign, since }: { sign: string; since?: number }): void {
  addEventListener('click', ({ timeStamp }) => (since = timeStamp), true);
  addEventListener('keydown', ({ key, timeStamp }) => key === 'Enter' && (since = timeStamp), true);
  const isShown = (): boolean => [...document.querySelectorAll(sign)].some((element) => element.checkVisibility());
  const waited = new Promise<number>((resolve) => {
    const look = (): unknown =>
      since !== undefined && isShown() ? setTimeout(() => resolve(performance.now() - since!)) : requestAnimationFrame(look);
    requestAnimationFrame(look);
  });
  Object.assign(globalThis, { waited });
}

function waited(page: Page): Promise<number> {
  return page.evaluate(() => (globalThis as unknown as { waited: Promise<number> }).waited);
}

async function slowDown(page: Page): Promise<void> {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
}
