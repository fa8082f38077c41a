import { Camera, EncodingType, MediaTypeSelection } from '@capacitor/camera';
import { nativeBridge } from './platform';

/** Addresses of picture files that the user takes or picks. Each call fails when the user gives none. */
export const camera = {
  async takePhoto(): Promise<string> {
    const options = { quality: 100, encodingType: EncodingType.PNG, correctOrientation: true, saveToGallery: true, webUseInput: true };
    return address(await Camera.takePhoto(options));
  },

  async chooseFromGallery(): Promise<string> {
    const options = { mediaType: MediaTypeSelection.Photo, quality: 100, correctOrientation: true, webUseInput: true };
    const { results } = await Camera.chooseFromGallery(options);
    return address(results[0]);
  },
};

/** On the device the path of a file; a browser has its own address for it. */
function address({ uri, webPath }: { uri?: string; webPath?: string }): string {
  const found = nativeBridge ? uri : webPath;
  if (!found) throw new Error('No picture');
  return found;
}
