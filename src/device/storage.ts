/** What the device doesn't store, as a browser that blocks it, lasts until the app ends. */
const unstored = new Map<string, string>();

/** The device's key-value storage. It keeps texts, survives restarts and answers at once. */
export const storage = {
  read(key: string): string {
    try {
      return unstored.get(key) ?? localStorage.getItem(key) ?? '';
    } catch {
      return '';
    }
  },

  write(key: string, value: unknown): void {
    const text = String(value ?? '');
    try {
      localStorage.setItem(key, text);
      unstored.delete(key);
    } catch {
      unstored.set(key, text);
    }
  },
};
