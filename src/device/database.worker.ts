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
  return sqlite.installOpfsSAHPoolVfs({});
}

async function run({ sql, values }: DatabaseRequest): Promise<unknown[]> {
  const pool = await (files ??= openFiles());
  if (pool.isPaused()) await pool.unpauseVfs();
  const database = new pool.OpfsSAHPoolDb(FILE);
  try {
    return database.exec(sql, { bind: values.length ? values : undefined, rowMode: 'object', returnValue: 'resultRows' });
  } finally {
    database.close();
    pool.pauseVfs();
  }
}

addEventListener('message', ({ data }: MessageEvent<DatabaseRequest>) => {
  const answer = (outcome: Omit<DatabaseAnswer, 'id'>) => postMessage({ id: data.id, ...outcome });
  navigator.locks
    .request(FILE, () => run(data))
    .then(
      (rows) => answer({ rows }),
      (error) => answer({ error: String(error) }),
    );
});
