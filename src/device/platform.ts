interface Bridge {
  getPlatform(): string;
  convertFileSrc(path: string): string;
}

/** The native shell puts its bridge into the window before any script runs; a browser has none. */
export const nativeBridge = (globalThis as { Capacitor?: Bridge }).Capacitor;

export const isAndroid = (): boolean => nativeBridge?.getPlatform() === 'android';
