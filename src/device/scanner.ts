import type { CapacitorBarcodeScannerPlugin } from '@capacitor/barcode-scanner';
import { registerPlugin } from '@capacitor/core';
import { isAndroid } from './platform';

/** By its name: the plug-in's own script would bring a second scanner for the browser. */
const plugin = registerPlugin<CapacitorBarcodeScannerPlugin>('CapacitorBarcodeScanner');
const CANCELLED = 'OS-PLUG-BARC-0006';
const ALL_KINDS = 17;
const BACK_CAMERA = 1;
const UNUSABLE = '카메라를 사용할 수 없습니다.';

/** Reads one barcode with the camera. "" when the user gave up, or whoever asked for it is gone before the camera has opened. */
export const scanner = {
  async scan(isWanted: () => boolean): Promise<{ text: string; failure?: undefined } | { text?: undefined; failure: string }> {
    // A browser has none on a plain http: page.
    if (!isAndroid() && !navigator.mediaDevices) return { failure: UNUSABLE };
    try {
      return { text: isAndroid() ? await scanOnDevice() : await scanInBrowser(isWanted) };
    } catch (error) {
      return { failure: `${UNUSABLE}\n${error instanceof Error ? error.message : String(error)}` };
    }
  },
};

async function scanOnDevice(): Promise<string> {
  try {
    const options = { hint: ALL_KINDS, cameraDirection: BACK_CAMERA, scanInstructions: ' ', scanText: ' ' };
    return (await plugin.scanBarcode(options)).ScanResult;
  } catch (error) {
    if ((error as { code?: string }).code === CANCELLED) return '';
    throw error;
  }
}

async function scanInBrowser(isWanted: () => boolean): Promise<string> {
  const { scanWithCamera } = await import('./browser-scanner');
  return scanWithCamera(isWanted);
}
