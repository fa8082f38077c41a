/*
 * Answers each request with a file from one folder, or with 404 when there is none. The path leads
 * to the file, its extension to the content type, and that type decides whether the body is
 * compressed. Compressed bodies stay in memory for as long as the handler lives; others are read
 * from disk each time.
 */
import { readFile, stat } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, join, normalize } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';

const types: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.map': 'application/json; charset=utf-8',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.txt': 'text/plain; charset=utf-8',
  '.wasm': 'application/wasm',
  '.webmanifest': 'application/manifest+json; charset=utf-8',
  '.woff2': 'font/woff2',
  '.zip': 'application/zip',
};
/**
 * `^` binds to "text" alone; the other words match anywhere, as in "image/svg+xml".
 */
const shrinks = /^text|json|svg|wasm/;
/** The build puts a hash of the content into these names: chunk-1WgjXSTw.js */
const hashedName = /-(?=[\w-]*[A-Z\d])[\w-]{8}\.\w+$/;

/** Serves a built client from its folder, and again under "/www/", where devices look for its updates. */
export function clientFiles(folder: string): (request: IncomingMessage, response: ServerResponse) => Promise<void> {
  const compressed = new Map<string, Promise<Buffer>>();

  return async (request, response) => {
    const path = decodeURIComponent(new URL(request.url!, 'http://client').pathname).replace(/^\/www(?=\/|$)/, '');
    // The leading slash makes normalize drop any ".." that would climb above the folder, so this
    // must come after decoding.
    const file = join(folder, normalize(`/${path}`), /\/$|^$/.test(path) ? 'index.html' : '');
    const found = await stat(file).catch(() => undefined);
    if (!found?.isFile()) {
      response.writeHead(404).end();
      return;
    }

    const type = types[extname(file)] ?? 'application/octet-stream';
    response.setHeader('content-type', type);
    // A name like app-download.js has eight letters but no capital or digit, so it gets
    // "no-cache".
    response.setHeader('cache-control', hashedName.test(file) ? 'public, max-age=31536000, immutable' : 'no-cache');
    // A missing header becomes "undefined", which contains neither encoding.
    const accepted = String(request.headers['accept-encoding']);
    const encoding = shrinks.test(type) && ['br', 'gzip'].find((one) => accepted.includes(one));
    if (!encoding) {
      response.end(await readFile(file));
      return;
    }

    // With the modification time in the key, a rebuilt file is compressed anew.
    const key = `${encoding} ${found.mtimeMs} ${file}`;
    // The map holds the promise, not its result, so simultaneous requests share one compression.
    if (!compressed.has(key)) compressed.set(key, readFile(file).then(compress[encoding as keyof typeof compress]));
    response.writeHead(200, { 'content-encoding': encoding, vary: 'accept-encoding' }).end(await compressed.get(key));
  };
}

const compress = {
  br: (content: Buffer): Promise<Buffer> => promisify(brotliCompress)(content, { params: { [constants.BROTLI_PARAM_QUALITY]: 8 } }),
  gzip: (content: Buffer): Promise<Buffer> => promisify(gzip)(content),
};
