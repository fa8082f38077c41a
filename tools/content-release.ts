// Completes a build of the client as a content release that devices can take.
import { createPrivateKey, createPublicKey, hash, sign } from 'node:crypto';
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join, relative } from 'node:path';
import type { AppSettings } from '../src/services/app-settings.ts';
import { clientFolder } from './client-build.ts';

/** The lowest version of the native shell (its versionCode) that this content runs in. */
const minNativeInterface = 13;

/**
 * Writes the manifest, and beside it the hash of every file with a signature over them all. The manifest is one of these files, so the
 * signature vouches for the release label as well.
 */
export function writeContentRelease(
  folder: string,
  { serverUrl }: Pick<AppSettings, 'serverUrl'>,
  privateKey?: string,
  builtAt = new Date(),
): void {
  const manifest = {
    name: 'ToviApp',
    ios_identifier: '',
    android_identifier: '',
    update: 'start',
    content_url: `${serverUrl.replace(/\/+$/, '')}/www`,
    min_native_interface: minNativeInterface,
    release: releaseLabel(builtAt),
  };
  writeFileSync(join(folder, 'content.json'), JSON.stringify(manifest, null, 2));

  const files = Object.fromEntries(contentFiles(folder).map((name) => [name, hash('sha256', readFileSync(join(folder, name)))]));
  const signature = privateKey ? signatureOver(files, privateKey) : '';
  writeFileSync(join(folder, 'content-files.json'), JSON.stringify({ signature, files }, null, 2));
}

/** Build date and time, 2025.12.15-10.33.52. In one time zone everywhere, so that of two labels the newer one is the greater text. */
function releaseLabel(date: Date): string {
  const [day, time] = date.toISOString().slice(0, 19).split('T') as [string, string];
  return `${day.replaceAll('-', '.')}-${time.replaceAll(':', '.')}`;
}

function contentFiles(folder: string): string[] {
  const files = readdirSync(folder, { recursive: true, withFileTypes: true }).filter((entry) => entry.isFile());
  return files.map((file) => relative(folder, join(file.parentPath, file.name)).replaceAll('\\', '/')).sort();
}

function signatureOver(files: Record<string, string>, privateKey: string): string {
  const key = { key: createPrivateKey(privateKey), dsaEncoding: 'ieee-p1363' } as const;
  return sign('sha256', Buffer.from(JSON.stringify(files)), key).toString('base64');
}

/** The key that CONTENT_KEY names, if any. A release that no device would take, or that would lead them nowhere, is an error. */
function signingKey({ serverUrl, updateKey }: AppSettings): string | undefined {
  const keyFile = process.env['CONTENT_KEY'];
  if (!keyFile) return undefined;
  const privateKey = readFileSync(keyFile, 'utf8');
  const publicKey = createPublicKey(privateKey).export({ type: 'spki', format: 'der' }).toString('base64');
  if (updateKey !== publicKey) throw new Error(`settings.json: updateKey doesn't belong to ${keyFile}. It would have to be ${publicKey}`);
  if (!serverUrl) throw new Error('settings.json: serverUrl is empty, and devices would take that over.');
  return privateKey;
}

if (import.meta.main) {
  const settings: AppSettings = JSON.parse(readFileSync('settings.json', 'utf8'));
  writeContentRelease(clientFolder, settings, signingKey(settings));
}
