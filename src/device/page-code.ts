import { nativeBridge } from './platform';
import { storage } from './storage';

const FETCHED = 'fetchedCode';

/** Between two tries, in milliseconds. */
const PAUSE = 5000;

/**
 * Brings the code of all pages into the browser's cache. A warehouse has corners without a connection, and what a browser can't fetch
 * when a page is opened it doesn't try again before the client starts anew. The native shell has everything on the device.
 */
export async function fetchPageCode(): Promise<void> {
  if (nativeBridge) return;
  const { files } = await (await fetch('content-files.json')).json();
  // It differs from build to build.
  const release: string = files['content.json'];
  if (storage.read(FETCHED) === release) return;
  const names = Object.keys(files).filter((name) => name.startsWith('chunk-'));
  for (const name of names) while (!(await isFetched(name))) await new Promise((resolve) => setTimeout(resolve, PAUSE));
  storage.write(FETCHED, release);
}

async function isFetched(name: string): Promise<boolean> {
  try {
    await (await fetch(name, { priority: 'low' })).arrayBuffer();
    return true;
  } catch {
    return false;
  }
}
