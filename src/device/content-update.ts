import { App } from '@capacitor/app';
import { CapacitorUpdater, type CapacitorUpdaterPlugin } from '@capgo/capacitor-updater';
import { storage } from './storage';

/** What an update needs of the device. */
export interface UpdatingDevice {
  updater: Pick<CapacitorUpdaterPlugin, 'notifyAppReady' | 'list' | 'set' | 'download'>;
  /** The version of the native shell. */
  nativeInterface(): Promise<number>;
  /** The release label of the content that runs now. */
  release(): Promise<string>;
}

const thisDevice: UpdatingDevice = {
  updater: CapacitorUpdater,
  nativeInterface: async () => Number((await App.getInfo()).build),
  release: async () => (await (await fetch('content.json')).json()).release,
};

const TRIED = 'triedContent';

/**
 * Brings newer content (pages, scripts, styles, pictures) from the company's server. A release is fetched while the app is in use and
 * installed at the next start, when nobody has begun anything. A release that failed to start is taken back by the native shell and not
 * tried again.
 *
 * The server's address may be plain http, so the connection vouches for nothing. A release is taken only with a signature over the hashes
 * of all its files, made with the private key of the site; the native shell checks each file that it fetches against its hash.
 */
export async function updateContent(address: string, publicKey: string, device = thisDevice): Promise<void> {
  const { updater } = device;
  await updater.notifyAppReady();
  const [current, nativeInterface, { bundles }] = await Promise.all([device.release(), device.nativeInterface(), updater.list()]);
  const isWanted = (release: string): boolean => release > current && storage.read(TRIED) !== `${nativeInterface} ${release}`;

  const fetched = bundles.find(({ version, status }) => status === 'pending' && isWanted(version));
  if (fetched) {
    storage.write(TRIED, `${nativeInterface} ${fetched.version}`);
    await updater.set({ id: fetched.id });
    return;
  }

  const { release, min_native_interface, files } = await fetchSignedManifest(address, publicKey);
  if (!isWanted(release) || min_native_interface > nativeInterface) return;
  const manifest = Object.entries(files).map(([name, hash]) => ({
    file_name: name,
    file_hash: hash,
    download_url: `${address}/${encodeURI(name)}`,
  }));
  await updater.download({ url: address, version: release, manifest });
}

interface SignedManifest {
  release: string;
  min_native_interface: number;
  files: Record<string, string>;
}

/** The manifest is one of the signed files, so its release label can't be forged either. */
async function fetchSignedManifest(address: string, publicKey: string): Promise<SignedManifest> {
  const fetchText = async (name: string): Promise<string> => (await fetch(`${address}/${name}`, { cache: 'no-store' })).text();
  const [manifest, fileList] = await Promise.all([fetchText('content.json'), fetchText('content-files.json')]);
  const { signature, files } = JSON.parse(fileList);

  const algorithm = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' };
  const key = await crypto.subtle.importKey('spki', bytesOf(publicKey), algorithm, false, ['verify']);
  const isSigned = await crypto.subtle.verify(algorithm, key, bytesOf(signature), new TextEncoder().encode(JSON.stringify(files)));
  const hash = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(manifest));
  if (!isSigned || files['content.json'] !== hexOf(hash)) throw new Error('The content at the server is not signed by this site.');
  return { ...JSON.parse(manifest), files };
}

const bytesOf = (base64: string): Uint8Array<ArrayBuffer> => Uint8Array.from(atob(base64), (character) => character.charCodeAt(0));

const hexOf = (bytes: ArrayBuffer): string => Array.from(new Uint8Array(bytes), (byte) => byte.toString(16).padStart(2, '0')).join('');
