/** What this window goes by, whatever another one of the same browser stores meanwhile. */
const own = new Map<string, string>();

/** The device's key-value storage. It keeps texts, survives restarts and answers at once. */
export const storage = {
  /** Reads what is stored: once, when the app starts. */
  open(): void {
    own.clear();
    try {
      for (const [key, text] of Object.entries<string>(localStorage)) own.set(key, text);
    } catch {
      // A browser may block it.
    }
  },

  read(key: string): string {
    return own.get(key) ?? '';
  },

  /** What the device doesn't store, as a browser that blocks it, lasts until the app ends. */
  write(key: string, value: unknown): void {
    storage.hold(key, value);
    try {
      localStorage.setItem(key, storage.read(key));
    } catch {
      // It is held.
    }
  },

  /** Only for this window, and until the app ends. */
  hold(key: string, value: unknown): void {
    own.set(key, String(value ?? ''));
  },
};
