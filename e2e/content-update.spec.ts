import { expect, test } from '@playwright/test';
import { generateKeyPairSync, hash } from 'node:crypto';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { startErpServer, type ErpServer } from '../erp-server/server.ts';
import { updateContent, type UpdatingDevice } from '../src/device/content-update.ts';
import { writeContentRelease } from '../tools/content-release.ts';

/** The native half on a device: fetches the files of a release, refuses altered ones and starts what it is told to. */
class Device implements UpdatingDevice {
  running = '2026.03.02-09.00.00';
  private readonly bundles: { id: string; version: string; status: 'pending' }[] = [];

  readonly updater = {
    notifyAppReady: async () => undefined,
    list: async () => ({ bundles: this.bundles }),
    set: async ({ id }: { id: string }) => void (this.running = this.bundles.find((bundle) => bundle.id === id)!.version),
    download: async ({ version, manifest }: { version: string; manifest: Record<string, string>[] }) => {
      for (const { download_url, file_hash } of manifest) {
        const content = await (await fetch(download_url!)).bytes();
        if (hash('sha256', content) !== file_hash) throw new Error(`Altered: ${download_url}`);
      }
      this.bundles.push({ id: 'fetched', version, status: 'pending' });
    },
  } as unknown as UpdatingDevice['updater'];

  nativeInterface = async () => 13;
  release = async () => this.running;
}

const site = generateKeyPairSync('ec', { namedCurve: 'P-256' });
const stranger = generateKeyPairSync('ec', { namedCurve: 'P-256' });
const publicKey = site.publicKey.export({ type: 'spki', format: 'der' }).toString('base64');
const newer = new Date('2026-03-02T09:00:01Z');

let folder: string;
let server: ErpServer;

test.beforeEach(async () => {
  const kept = new Map<string, string>();
  const localStorage = {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => void kept.set(key, value),
  };
  Object.assign(globalThis, { localStorage });
  folder = mkdtempSync(join(tmpdir(), 'content-'));
  writeFileSync(join(folder, 'index.html'), '<title>수주입력</title>');
  server = await startErpServer({ client: folder });
});

test.afterEach(async () => {
  await server.close();
  rmSync(folder, { recursive: true });
});

function publish({ builtAt = newer, signer = site as typeof site | null } = {}): void {
  const privateKey = signer?.privateKey.export({ type: 'pkcs8', format: 'pem' }).toString();
  writeContentRelease(folder, { serverUrl: server.url }, privateKey, builtAt);
}

function alter(name: string, from: string, to: string): void {
  const path = join(folder, name);
  writeFileSync(path, readFileSync(path, 'utf8').replace(from, to));
}

/** Starts the client so many times: one start fetches, the next one installs. */
async function start(device: Device, times = 2): Promise<Device> {
  for (; times > 0; times--) await updateContent(`${server.url}/www`, publicKey, device).catch(() => undefined);
  return device;
}

test('a device installs newer content of its site', async () => {
  publish();
  expect((await start(new Device())).running).toBe('2026.03.02-09.00.01');
});

const refused: Record<string, () => void> = {
  'with an altered file': () => (publish(), alter('index.html', '수주', '발주')),
  'with an altered hash': () => (publish(), alter('content-files.json', '"index.html": "', '"index.html": "0')),
  'that is older than its label says': () => (
    publish({ builtAt: new Date('2025-01-01') }),
    alter('content.json', '2025.01.01', '2027.01.01')
  ),
  'signed by somebody else': () => publish({ signer: stranger }),
  'without a signature': () => publish({ signer: null }),
  'as old as its own': () => publish({ builtAt: new Date('2026-03-02T09:00:00Z') }),
};
for (const [content, prepare] of Object.entries(refused)) {
  test(`a device refuses content ${content}`, async () => {
    prepare();
    expect((await start(new Device())).running).toBe('2026.03.02-09.00.00');
  });
}

test('a device refuses content that needs a newer native shell', async () => {
  publish();
  const device = new Device();
  device.nativeInterface = async () => 12;
  expect((await start(device)).running).toBe('2026.03.02-09.00.00');
});

test('content that failed to start is not installed again', async () => {
  publish();
  const device = await start(new Device());
  device.running = '2026.03.02-09.00.00';
  expect((await start(device, 3)).running).toBe('2026.03.02-09.00.00');
});
