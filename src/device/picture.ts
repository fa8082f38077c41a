import { nativeBridge } from './platform';

/**
 * An address under which the web view shows a stored picture, new each time: the file may have changed under its old name.
 * A path without a leading "/" belongs to the app itself.
 */
export async function pictureAddress(path: string): Promise<string> {
  if (!path.startsWith('/')) return path;
  if (nativeBridge) return `${nativeBridge.convertFileSrc(path)}?${Math.random()}`;
  const directory = await navigator.storage.getDirectory();
  const file = await directory.getFileHandle(path.slice(1));
  return URL.createObjectURL(await file.getFile());
}
