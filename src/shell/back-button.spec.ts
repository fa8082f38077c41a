import { TestBed } from '@angular/core/testing';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { AlertController } from '@ionic/angular/alert-controller';
import { MenuController } from '@ionic/angular/menu-controller';
import { MessageBox } from '../services/message-box';
import { Navigation } from '../services/navigation';
import { Overlays } from '../services/overlays';
import { BackButton } from './back-button';

describe('BackButton', () => {
  const done: string[] = [];
  const does = (what: string) => async () => void done.push(what);
  let answerPrompt: (leave: boolean) => void;

  /** `front`: what is on the screen, the foremost last; a dialog in brackets. */
  function backButton(front: string): BackButton {
    done.length = 0;
    const names = front.split(' ');
    const shown = (name: string) => names.includes(name);
    const opened = names
      .filter((name) => name.includes('Page') || name.startsWith('MP'))
      .map((name) => ({ name: name.replace(/[()]/g, '') }));
    const leave = does(names.at(-1)!.startsWith('(') ? 'dialog left' : 'page left');
    const comfirmAlert = (text: string) => (done.push(text), new Promise((resolve) => (answerPrompt = resolve)));
    const messageBox = {
      comfirmAlert,
      loading: () => (shown('loading') ? '' : undefined),
      notice: () => (shown('notice') ? { close: does('notice closed') } : undefined),
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: Navigation, useValue: { opened: () => opened, leave } },
        { provide: MessageBox, useValue: messageBox },
        { provide: Overlays, useValue: { isUnread: () => shown('unread') } },
        { provide: AlertController, useValue: { getTop: async () => (shown('alert') ? { dismiss: does('alert closed') } : undefined) } },
        { provide: ActionSheetController, useValue: { getTop: async () => undefined } },
        { provide: MenuController, useValue: { isOpen: async () => shown('menu'), close: does('menu closed') } },
      ],
    });
    return TestBed.inject(BackButton);
  }

  /** The exit prompt holds its press until it is answered. */
  const settled = () => new Promise((resolve) => setTimeout(resolve));
  const press = (button: BackButton) => (void button.press(), settled());

  it.each([
    ['LoginPage', '종료하시겠습니까?'],
    ['LoginPage HomePage', '종료하시겠습니까?'],
    ['HomePage MPMSL10160000', 'page left'],
    ['HomePage (PasswdChangePage)', 'dialog left'],
    ['HomePage MPMSL10160000 (BarcodeAutoPage)', 'dialog left'],
    ['HomePage MPMSL10160000 (BarcodeManualPage) (BarcodeAutoPage)', undefined],
    ['HomePage MPMSL10160000 alert', 'alert closed'],
    ['HomePage MPMSL10160000 unread alert', undefined],
    ['HomePage MPMSL10160000 notice', 'notice closed'],
    ['HomePage MPMSL10160000 loading', undefined],
    ['HomePage MPMSL10160000 loading alert', 'alert closed'],
    ['HomePage menu', 'menu closed'],
  ])('%s → %s', async (front, expected) => {
    await press(backButton(front));
    expect(done).toEqual(expected ? [expected] : []);
  });

  it('asks once before it ends the app, and again after a "취소"', async () => {
    const button = backButton('HomePage');
    await press(button);
    await press(button);
    expect(done).toHaveLength(1);
    answerPrompt(false);
    await settled();
    await press(button);
    expect(done).toHaveLength(2);
  });
});
