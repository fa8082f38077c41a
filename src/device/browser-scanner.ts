import { BarcodeDetector, prepareZXingModule } from 'barcode-detector/ponyfill';

const LOOK = `
  dialog { width: 100%; height: 100%; max-width: none; max-height: none; padding: 0; border: 0; background: #000 }
  video { width: 100%; height: 100%; object-fit: contain }
  button { position: absolute; inset: auto 0 24px; width: 140px; height: 52px; margin: auto; border-radius: 6px; background: #fff; font: inherit }
`;

prepareZXingModule({ overrides: { locateFile: (file: string) => `scanner/${file}` } });

/** Shows what the browser's camera sees until it sees a barcode. "" when the user closed the view. */
export async function scanWithCamera(): Promise<string> {
  const camera = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } });
  const host = document.body.appendChild(document.createElement('div'));
  const view = host.attachShadow({ mode: 'open' });
  view.innerHTML = `<style>${LOOK}</style><dialog><video muted playsinline></video><form method="dialog"><button>닫기</button></form></dialog>`;
  const dialog = view.querySelector('dialog')!;
  const video = view.querySelector('video')!;
  try {
    dialog.showModal();
    video.srcObject = camera;
    await video.play();
    return await firstBarcode(video, () => dialog.open);
  } finally {
    for (const track of camera.getTracks()) track.stop();
    host.remove();
  }
}

async function firstBarcode(video: HTMLVideoElement, isWanted: () => boolean): Promise<string> {
  const detector = new BarcodeDetector();
  while (isWanted()) {
    const [barcode] = await detector.detect(video);
    if (barcode) return barcode.rawValue;
    await new Promise(requestAnimationFrame);
  }
  return '';
}
