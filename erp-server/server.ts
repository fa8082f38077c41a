import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { setTimeout as pause } from 'node:timers/promises';
import { clientFiles } from './client-files.ts';
import type { Database, Row } from './database.ts';
import { documentHandlers } from './documents.ts';
import { documentKinds } from './kinds/kinds.ts';
import { lookupHandlers } from './lookups.ts';
import { Refusal, type Fields, type Handlers } from './requests.ts';
import { openBooks } from './seed.ts';
import { serialHandlers } from './serials.ts';
import { stockHandlers } from './stock.ts';
import { signedInUser, userHandlers } from './users.ts';

export interface ErpServerOptions {
  /** 0 or none: any free port. */
  port?: number;
  host?: string;
  /** Folder of the built client. */
  client?: string;
  /** File that keeps what the server is told; without one it forgets everything when it closes. */
  data?: string;
  /** Milliseconds before each answer. */
  delay?: number;
}

export interface ErpServer {
  readonly url: string;
  delay: number;
  /** Reads what the server holds, and changes what no page can: a slip's state, a closed month. */
  query(sql: string, values?: object): Row[];
  close(): Promise<void>;
}

const handlers: Handlers = Object.assign(
  {},
  userHandlers,
  lookupHandlers,
  stockHandlers,
  serialHandlers,
  ...documentKinds.map(documentHandlers),
);

export async function startErpServer({ port = 0, host = '127.0.0.1', client, data, delay = 0 }: ErpServerOptions = {}): Promise<ErpServer> {
  const db = openBooks(data);
  const serveClient = client ? clientFiles(client) : undefined;

  const http = createServer(async (request, response) => {
    try {
      // The native shell's pages come from an address of their own.
      response.setHeader('access-control-allow-origin', '*');
      const path = request.url!.slice(1).split('?')[0] as keyof Handlers;
      if (request.method === 'OPTIONS') {
        response
          .writeHead(204, { 'access-control-allow-headers': 'content-type, x-access-token', 'access-control-max-age': '86400' })
          .end();
      } else if (Object.hasOwn(handlers, path) && request.method !== methodOf(path)) {
        response.writeHead(405).end();
      } else if (Object.hasOwn(handlers, path)) {
        const reply = answer(db, path, request.headers['x-access-token'], await fieldsOf(request));
        if (server.delay) await pause(server.delay);
        sendJson(request, response, reply);
      } else if (serveClient) {
        await serveClient(request, response);
      } else {
        response.writeHead(404).end();
      }
    } catch (error) {
      console.error(request.method, request.url, error);
      response.writeHead(500).end();
    }
  });

  await new Promise<void>((ready, failed) => http.once('error', failed).listen(port, host, ready));
  const server: ErpServer = {
    url: `http://${host}:${(http.address() as AddressInfo).port}`,
    delay,
    query: (sql, values) => db.rows(sql, values),
    close: async () => {
      http.closeAllConnections();
      await new Promise((closed) => http.close(closed));
      db.close();
    },
  };
  return server;
}

/** What only asks comes as a GET; signing in is the exception. */
const methodOf = (path: string): string => (/(select|check|dialog|scan)$/.test(path) && path !== 'users/user-check' ? 'GET' : 'POST');

function answer(db: Database, path: keyof Handlers, token: unknown, fields: Fields): object {
  try {
    const request = path === 'users/user-check' ? fields : { ...fields, ID_USER: signedInUser(db, token, fields) };
    const given = db.transaction(() => handlers[path]!(db, request));
    return { errorcode: '', errorMsg: '', ...(Array.isArray(given) ? { result: given } : given) };
  } catch (error) {
    if (error instanceof Refusal) return { errorcode: error.errorcode, errorMsg: error.message, result: [] };
    throw error;
  }
}

async function fieldsOf(request: IncomingMessage): Promise<Fields> {
  if (request.method !== 'POST') return Object.fromEntries(new URL(request.url!, 'http://erp').searchParams);
  let body = '';
  for await (const piece of request.setEncoding('utf8')) body += piece;
  return JSON.parse(body);
}

function sendJson(request: IncomingMessage, response: ServerResponse, reply: object): void {
  // Chromium repeats a POST by itself when a reused connection is reset before the reply has come, and a line would be
  // booked twice. A connection that ends with its reply is never reused.
  if (request.method === 'POST') response.setHeader('connection', 'close');
  response.writeHead(200, { 'content-type': 'application/json; charset=utf-8', 'cache-control': 'no-store' }).end(JSON.stringify(reply));
}
