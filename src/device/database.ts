/**
 * Sends SQL to a worker and turns its messages back into promises. A statement leaves its resolver
 * in a shared map under a fresh id, and the message with that id settles it. The worker starts
 * with the first statement and is kept; an error event answers all who wait and drops it, so the
 * next statement starts another.
 */
export interface DatabaseRequest {
  id: number;
  sql: string;
  values: string[];
}

export interface DatabaseAnswer {
  id: number;
  rows?: unknown[];
  error?: string;
}

const waiting = new Map<number, (answer: DatabaseAnswer) => void>();
let worker: Worker | undefined;
let lastId = 0;

function startWorker(): Worker {
  const started = new Worker(new URL('./database.worker', import.meta.url), { type: 'module' });
  started.addEventListener('message', ({ data }: MessageEvent<DatabaseAnswer>) => {
    waiting.get(data.id)?.(data);
    waiting.delete(data.id);
  });
  started.addEventListener('error', ({ message }) => {
    worker = undefined;
    for (const [id, answer] of waiting) answer({ id, error: message || 'The database did not start.' });
    waiting.clear();
  });
  return started;
}

/** The device's own SQLite database "tovidb.db". Statements run in the order in which they are given. */
export const database = {
  async run<Row>(sql: string, values: string[] = []): Promise<Row[]> {
    worker ??= startWorker();
    const id = ++lastId;
    const answer = new Promise<DatabaseAnswer>((resolve) => waiting.set(id, resolve));
    worker.postMessage({ id, sql, values } satisfies DatabaseRequest);
    // A failed statement also arrives as an ordinary answer, so its error has to be thrown here to
    // reach the caller.
    const { rows, error } = await answer;
    if (error) throw new Error(error);
    return rows as Row[];
  },
};
