import { Injectable, inject } from '@angular/core';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { camera } from '../device/camera';
import { files } from '../device/files';
import { systemAlert } from '../device/system-alert';
import { MessageBox } from './message-box';
import { CORP_LOGO_NM, UserSession } from './user-session';

type PictureSource = keyof typeof camera;

/** Lets the user put another picture in the place of the logo. Each step tells whether a new one is stored now. */
@Injectable({ providedIn: 'root' })
export class ImageService {
  private readonly sheets = inject(ActionSheetController);
  private readonly msgBox = inject(MessageBox);

  async presentActionSheet(): Promise<boolean> {
    const sheet = await this.sheets.create({
      header: '이미지 선택',
      buttons: [
        { text: '갤러리', data: 'chooseFromGallery' },
        { text: '촬영', data: 'takePhoto' },
        { text: '취소', role: 'cancel' },
      ],
    });
    await sheet.present();
    const { data } = await sheet.onDidDismiss<PictureSource>();
    return data ? this.getPictures(data) : false;
  }

  async getPictures(source: PictureSource): Promise<boolean> {
    this.msgBox.showLoading('이미지 셋팅중...');
    const picture = await camera[source]().catch(() => undefined);
    const failure = picture && (await this.copyFileToAppDir(picture, CORP_LOGO_NM));
    this.msgBox.closeLoading();
    if (failure) systemAlert(failure);
    return failure === '';
  }

  /** Gives the text of a failure, "" after a success. */
  private async copyFileToAppDir(source: string, name: string): Promise<string> {
    let removed: boolean;
    try {
      removed = await files.remove(name);
    } catch (error) {
      return `파일 삭제 오류. error:${(error as { code: string }).code}`;
    }
    try {
      UserSession.LOGO_PATH = await files.copy(source, name);
      return '';
    } catch {
      return `이미지 저장 오류(${removed ? 1 : 2}).`;
    }
  }
}
