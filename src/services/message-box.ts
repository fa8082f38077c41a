import { Injectable, inject, signal } from '@angular/core';
import { AlertController } from '@ionic/angular/alert-controller';
import { Overlays } from './overlays';

/** Alerts, confirmations and the one loading overlay. All texts are shown as text: only "<br>" and line feeds break a line. */
@Injectable({ providedIn: 'root' })
export class MessageBox {
  readonly loadType = {
    SELECT: '데이터 조회 중...',
    PROCESS: '데이터 처리 중...',
    DELETE: '데이터 삭제 중...',
    INIT: '데이터 초기화 중...',
  } as const;

  private readonly alerts = inject(AlertController);
  private readonly overlays = inject(Overlays);
  private readonly shown = new Map<string, Promise<void>>();
  private last: Promise<void> = Promise.resolve();
  private isAsking = false;
  private readonly overlay = signal<string | undefined>(undefined);
  private readonly brief = signal<{ message: string; close: () => void } | undefined>(undefined);

  /** Text of the loading overlay; undefined while there is none. */
  readonly loading = this.overlay.asReadonly();
  /** The message that closes by itself, while it is up. */
  readonly notice = this.brief.asReadonly();

  /**
   * Resolves when the alert has closed, however it was closed. Messages are read in the order in which they came, and the same one
   * isn't shown twice over.
   */
  show(message: string): Promise<void> {
    const waiting = this.shown.get(message);
    if (waiting) return waiting;
    const closed = this.last.then(() => this.open(message)).finally(() => this.shown.delete(message));
    this.shown.set(message, closed);
    this.last = closed.catch(() => {});
    return closed;
  }

  /** Takes no focus: what is scanned while it is up goes where it would have gone. */
  autoCloseAlert(message: string, milliseconds = 600): Promise<void> {
    return new Promise((resolve) => {
      const close = (): void => {
        this.brief.update((notice) => (notice?.close === close ? undefined : notice));
        resolve();
      };
      this.brief.set({ message: lines(message), close });
      setTimeout(close, milliseconds);
    });
  }

  /** Resolves with true for "확인". "취소" also takes the loading overlay away. A second tap on the button asks nothing more. */
  async comfirmAlert(message: string): Promise<boolean> {
    if (this.isAsking) return false;
    this.isAsking = true;
    const confirmed = await this.ask(message).finally(() => (this.isAsking = false));
    if (!confirmed) this.closeLoading();
    return confirmed;
  }

  showLoading(message = ''): void {
    this.overlay.set(message);
  }

  closeLoading(): void {
    this.overlay.set(undefined);
  }

  private async ask(message: string): Promise<boolean> {
    const alert = await this.present({
      message: lines(message),
      buttons: [
        { text: '취소', role: 'cancel' },
        { text: '확인', role: 'confirm' },
      ],
    });
    return (await alert.onDidDismiss()).role === 'confirm';
  }

  private async open(message: string): Promise<void> {
    const alert = await this.present({ subHeader: lines(message), buttons: ['확인'] });
    await alert.onDidDismiss();
  }

  private async present(options: Parameters<AlertController['create']>[0]): Promise<HTMLIonAlertElement> {
    const alert = await this.alerts.create({ ...options, backdropDismiss: false });
    await this.overlays.present(alert);
    return alert;
  }
}

const lines = (message: string): string => message.replace(/<br\s*\/?>/gi, '\n');
