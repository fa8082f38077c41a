import type { CapacitorBarcodeScannerPlugin } from '@capacitor/barcode-scanner';
import { registerPlugin } from '@capacitor/core';
import { isAndroid } from './platform';

/** By its name: the plug-in's own script would bring a second scanner for the browser. */
const plugin = registerPlugin<CapacitorBarcodeScannerPlugin>('CapacitorBarcodeScanner');
const CANCELLED = 'OS-PLUG-BARC-0006';
const ALL_KINDS = 17;
const BACK_CAMERA = 1;

/** Reads one barcode with the camera. "" when the user gave up. */
export const scanner = {
  async scan(): Promise<{ text: string; failure?: undefined } | { text?: undefined; failure: string }> {
    try {
      return { text: isAndroid() ? await scanOnDevice() : await scanInBrowser() };
    } catch (error) {
      return { failure: `카메라를 사용할 수 없습니다.\n${error instanceof Error ? error.message : String(error)}` };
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

async function scanInBrowser(): Promise<string> {
  const { scanWithCamera } = await import('./browser-scanner');
  return scanWithCamera();
}
