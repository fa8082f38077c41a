// Tells how long a user waits on a phone-sized screen with a processor six times slower than this one. It judges nothing.
import { chromium, devices, type Page } from '@playwright/test';
import { openMenu, scan, signIn } from '../e2e/client.ts';
import { startErpServer, type ErpServer } from '../erp-server/server.ts';
import { chromiumPath, installBrowser } from './browser.ts';
import { buildClient, clientFolder } from './client-build.ts';

const SLOWDOWN = 6;
/**
 * A lower bound on the times per wait, not a count of clients: a wait that gives one time is run
 * in five clients, while the scan gives 40 from a single client and isn't repeated.
 */
const RUNS = 5;

/** Each gives one or more times in milliseconds, in a new client with a new server. */
const waits: Record<string, (page: Page, server: ErpServer) => Promise<number[]>> = {
  'start to usable sign-in page': async (page, { url }) => {
    // Has to be registered before goto, since it runs in the page ahead of the page's own scripts.
    // With `since` at 0 no tap is needed: the time counts from the start of the navigation, where
    // the page's clock begins.
    await page.addInitScript(watchFor, { sign: '[placeholder="User ID"]', since: 0 });
    await slowDown(page);
    await page.goto(url);
    return [await waited(page)];
  },

  'menu entry to page': async (page, { url }) => {
    await page.goto(url);
    await signIn(page);
    await page.getByRole('button', { name: '영업관리' }).tap();
    await slowDown(page);
    return [await timed(page, '.ag-row', () => openMenu(page, '영업관리', '수주입력'))];
  },

  'opening an order of 10 lines': (page, server) => openOrder(page, server, 10),
  'opening an order of 1,000 lines': (page, server) => openOrder(page, server, 1000),

  'scan to its row, 1,000 rows in the grid': async (page, { url }) => {
    await page.goto(url);
    await signIn(page);
    await openMenu(page, '영업관리', '수주입력');
    await page.getByRole('button', { name: 'BARCODE(자동)' }).tap();
    await page.getByRole('textbox', { name: 'BARCODE' }).focus();
    // The grid counts its rows from 0, so the first scan waits for row-index 0 and the scan for
    // row 1001 for row-index 1000.
    const scanRow = (row: number): Promise<number> =>
      timed(page, `barcode-entry .ag-row[row-index="${row - 1}"]`, () => scan(page, '8801470001076'));
    // Fills the grid at full speed and drops these times. Each scan waits for its row, so none
    // overtakes the one before.
    for (let row = 1; row <= 1000; row++) await scanRow(row);
    await slowDown(page);
    const times: number[] = [];
    for (let row = 1001; row <= 1040; row++) times.push(await scanRow(row));
    return times;
  },
};

if (!buildClient() || !installBrowser()) process.exit(1);

const browser = await chromium.launch({ executablePath: chromiumPath() });
console.log(`Processor slowed ${SLOWDOWN} times, at least ${RUNS} runs each:`);
for (const [name, wait] of Object.entries(waits)) {
  const times: number[] = [];
  // One client after the other, so that runs don't compete for the processor.
  while (times.length < RUNS) times.push(...(await inNewClient(wait)));
  times.sort((one, other) => one - other);
  // Needs the sorted list and a part below 1. Of 5 times the median is index 2, the third; of 40
  // times the 95 % is index 38, the last but one.
  const share = (part: number): string => `${Math.round(times[Math.floor(times.length * part)]!)} ms`.padStart(8);
  console.log(`${name.padEnd(42)} median${share(0.5)}${times.length < 20 ? '' : `   95 %${share(0.95)}`}`);
}
await browser.close();

async function inNewClient(wait: (typeof waits)[string]): Promise<number[]> {
  const server = await startErpServer({ client: clientFolder });
  const context = await browser.newContext({ ...devices['Galaxy S8'], viewport: { width: 360, height: 640 }, locale: 'ko-KR' });
  const times = await wait(await context.newPage(), server);
  await context.close();
  await server.close();
  return times;
}

async function openOrder(page: Page, server: ErpServer, lines: number): Promise<number[]> {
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
  const entry = page.getByText(String(order!['SO_NO']));
  // The search must be over before the slowdown begins, so that only opening the order is
  // measured.
  await entry.waitFor();
  await slowDown(page);
  return [await timed(page, '.ag-cell[col-id="SO_QTY"]', () => entry.tap())];
}

/** From the last tap or Enter of `act` to the frame that shows `sign`. */
async function timed(page: Page, sign: string, act: () => Promise<void>): Promise<number> {
  // The watch must stand before `act` starts, or the tap would go unnoticed. The function is sent
  // to the page as text, so it can use only its argument and what the page offers.
  await page.evaluate(watchFor, { sign });
  await act();
  return waited(page);
}

/** Runs in the page. */
function watchFor({ sign, since }: { sign: string; since?: number }): void {
  // An event's time stamp and performance.now() share one clock. Each further tap overwrites
  // `since`: with taps at 900 and 1200 and the sign shown at 1450, the wait is 250 ms.
  const note = ({ timeStamp }: Event): void => void (since = timeStamp);
  const watching = new AbortController();
  // Capturing on the window hears the click before handlers on the elements can stop it.
  addEventListener('click', note, { capture: true, signal: watching.signal });
  // The client keeps a scanner's keys to itself as they go down.
  addEventListener('keyup', (event) => event.key === 'Enter' && note(event), { capture: true, signal: watching.signal });
  const isShown = (): boolean => [...document.querySelectorAll(sign)].some((element) => element.checkVisibility());
  const waited = new Promise<number>((resolve) => {
    // Looks once per frame. The timeout lets the frame that has the sign be drawn before the clock
    // is read. A sign already visible before the tap would end the wait at once, so it must be one
    // that only the action brings up.
    const look = (): unknown =>
      since !== undefined && isShown() ? setTimeout(() => resolve(performance.now() - since!)) : requestAnimationFrame(look);
    requestAnimationFrame(look);
  }).finally(() => watching.abort());
  // Left on the page's global object instead of returned: evaluate would wait for a returned
  // promise, and `act` could never begin.
  Object.assign(globalThis, { waited });
}

function waited(page: Page): Promise<number> {
  return page.evaluate(() => (globalThis as unknown as { waited: Promise<number> }).waited);
}

async function slowDown(page: Page): Promise<void> {
  // Speaks Chromium's own DevTools protocol, so no other browser will do. Callers prepare the page
  // first, as everything after this call runs slowed.
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
}
