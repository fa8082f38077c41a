interface Bridge {
  isNativePlatform(): boolean;
  getPlatform(): string;
  convertFileSrc(path: string): string;
}

const { Capacitor } = globalThis as { Capacitor?: Bridge };

/** The native shell puts its bridge into the window before any script runs. Undefined in a browser. */
export const nativeBridge = Capacitor?.isNativePlatform() ? Capacitor : undefined;

export const isAndroid = (): boolean => nativeBridge?.getPlatform() === 'android';
