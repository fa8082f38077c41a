import { Directory, Filesystem } from '@capacitor/filesystem';
import { nativeBridge } from './platform';

interface Files {
  /** False when there was no such file. Any other failure is thrown, with the device's code for it. */
  remove(name: string): Promise<boolean>;
  /** Gives the path of the copy. */
  copy(source: string, name: string): Promise<string>;
}

const MISSING = 'OS-PLUG-FILE-0008';

const onDevice: Files = {
  async remove(name) {
    try {
      await Filesystem.deleteFile({ path: name, directory: Directory.Data });
      return true;
    } catch (error) {
      const { code } = error as { code?: string };
      if (code && code !== MISSING) throw error;
      return false;
    }
  },

  async copy(source, name) {
    // The device reads a path as an address: what means something in one has to be written in its code.
    const from = `file://${source.split('/').map(encodeURIComponent).join('/')}`;
    const { uri } = await Filesystem.copy({ from, to: name, toDirectory: Directory.Data });
    return uri.replace('file://', '');
  },
};

const inBrowser: Files = {
  async remove(name) {
    try {
      await (await navigator.storage.getDirectory()).removeEntry(name);
      return true;
    } catch {
      return false;
    }
  },

  async copy(source, name) {
    const picture = await fetch(source);
    const directory = await navigator.storage.getDirectory();
    const file = await directory.getFileHandle(name, { create: true });
    await picture.body!.pipeTo(await file.createWritable());
    return `/${name}`;
  },
};

/** The app's private data directory. */
export const files = nativeBridge ? onDevice : inBrowser;
