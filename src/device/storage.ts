/** The device's key-value storage. It keeps texts, survives restarts and answers at once. */
export const storage = {
  read: (key: string): string => localStorage.getItem(key) ?? '',
  write: (key: string, value: unknown): void => localStorage.setItem(key, String(value ?? '')),
};
