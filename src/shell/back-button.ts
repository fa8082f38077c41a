import { Injectable, inject } from '@angular/core';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { AlertController } from '@ionic/angular/alert-controller';
import { MenuController } from '@ionic/angular/menu-controller';
import { handheld } from '../device/handheld';
import { ReceiptPrinter } from '../device/receipt-printer';
import { MessageBox } from '../services/message-box';
import { FIRST_PAGES, Navigation } from '../services/navigation';
import { Overlays } from '../services/overlays';

const barcodeDialogs = ['BarcodeManualPage', 'BarcodeAutoPage'];

/** The hardware back button. It answers for what the user sees in front: a message, the side menu, then the page. */
@Injectable({ providedIn: 'root' })
export class BackButton {
  private readonly navigation = inject(Navigation);
  private readonly msgBox = inject(MessageBox);
  private readonly overlays = inject(Overlays);
  private readonly alerts = inject(AlertController);
  private readonly sheets = inject(ActionSheetController);
  private readonly menus = inject(MenuController);

  /** The exit prompt is on screen. */
  private closeBackBtnPressedYn = false;

  async press(): Promise<void> {
    if (this.closeBackBtnPressedYn) return;
    const message = (await this.alerts.getTop()) ?? (await this.sheets.getTop());
    const notice = this.msgBox.notice();
    if (message && this.overlays.isUnread()) return;
    if (message) await message.dismiss(undefined, 'cancel');
    else if (notice) notice.close();
    else if (this.msgBox.loading() !== undefined) return;
    else if (await this.menus.isOpen('myMenu')) await this.menus.close('myMenu');
    else await this.leavePage();
  }

  private async leavePage(): Promise<void> {
    const [front, beneath] = this.navigation.opened().toReversed();
    if (!front || this.navigation.moving) return;
    if (FIRST_PAGES.includes(front.name)) return this.showExit();
    if (barcodeDialogs.includes(front.name) && barcodeDialogs.includes(beneath?.name)) return;
    await this.navigation.leave();
  }

  private async showExit(): Promise<void> {
    if (this.closeBackBtnPressedYn) return;
    this.closeBackBtnPressedYn = true;
    const leaving = await this.msgBox.comfirmAlert('종료하시겠습니까?');
    this.closeBackBtnPressedYn = false;
    if (!leaving) return;
    await Promise.race([ReceiptPrinter.disconnect().catch(() => {}), new Promise((resolve) => setTimeout(resolve, 1000))]);
    await handheld.exit();
  }
}
