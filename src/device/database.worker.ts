import sqlite3InitModule, { type SAHPoolUtil } from '@sqlite.org/sqlite-wasm';
import type { DatabaseRequest, DatabaseAnswer } from './database';

/**
 * Runs SQLite beside the page. The database's files let one worker in at a time, so they are let go after each statement:
 * another window of the same browser gets its turn.
 */
const FILE = '/tovidb.db';

let files: Promise<SAHPoolUtil> | undefined;

async function openFiles(): Promise<SAHPoolUtil> {
  const options = { locateFile: () => new URL('sqlite/sqlite3.wasm', location.origin).href };
  const sqlite = await (sqlite3InitModule as (options: object) => ReturnType<typeof sqlite3InitModule>)(options);
  // Left to itself it would delete the database when it can't open it.
  return sqlite.installOpfsSAHPoolVfs({ preserveOnInitFailure: true });
}

async function run({ sql, values }: DatabaseRequest): Promise<unknown[]> {
  // What failed once may work the next time: the window before a reload lets go of the files a little late.
  files ??= openFiles().catch((error) => {
    files = undefined;
    throw error;
  });
  const pool = await files;
  if (pool.isPaused()) await pool.unpauseVfs();
  const database = new pool.OpfsSAHPoolDb(FILE);
  try {
    return database.exec(sql, { bind: values.length ? values : undefined, rowMode: 'object', returnValue: 'resultRows' });
  } finally {
    database.close();
    pool.pauseVfs();
  }
}

async function answer(request: DatabaseRequest): Promise<DatabaseAnswer> {
  try {
    return { id: request.id, rows: await navigator.locks.request(FILE, () => run(request)) };
  } catch (error) {
    return { id: request.id, error: String(error) };
  }
}

addEventListener('message', async ({ data }: MessageEvent<DatabaseRequest>) => postMessage(await answer(data)));
