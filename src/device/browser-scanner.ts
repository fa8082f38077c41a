/*
 * Opens a camera, shows its picture in a dialog and tries frame after frame until one holds a
 * barcode. Each layer cleans up in its own finally: the dialog closes first, then the camera
 * stops.
 */
import { BarcodeDetector, prepareZXingModule } from 'barcode-detector/ponyfill';
import { openBrowserDialog } from './browser-dialog';

const LOOK = 'video { width: 100%; height: 100%; object-fit: contain }';

prepareZXingModule({ overrides: { locateFile: (file: string) => `scanner/${file}` } });

/** Shows what the browser's camera sees until it sees a barcode. "" when the user closed the view, or nobody wants it any more. */
export async function scanWithCamera(isWanted: () => boolean): Promise<string> {
  const camera = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } });
  try {
    // Asking for the camera may take a while, so the wish is checked again before a dialog opens.
    return isWanted() ? await watch(camera, isWanted) : '';
  } finally {
    for (const track of camera.getTracks()) track.stop();
  }
}

async function watch(camera: MediaStream, isWanted: () => boolean): Promise<string> {
  const video = document.createElement('video');
  video.muted = video.playsInline = true;
  const dialog = openBrowserDialog(video, LOOK);
  try {
    video.srcObject = camera;
    await video.play();
    // Closing the dialog clears its open flag, which ends the loop with "".
    return await firstBarcode(video, () => dialog.open && isWanted());
  } finally {
    dialog.close();
  }
}

async function firstBarcode(video: HTMLVideoElement, isWanted: () => boolean): Promise<string> {
  const detector = new BarcodeDetector();
  while (isWanted()) {
    const [barcode] = await detector.detect(video);
    if (barcode) return barcode.rawValue;
    // Waiting for the next frame lets the browser paint and handle taps between attempts.
    await new Promise(requestAnimationFrame);
  }
  return '';
}
