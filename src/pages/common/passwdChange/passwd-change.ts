/*
 * Asks for the old password and twice for the new one, checks them, and sends them to the server.
 * The three lines drive the template, the checks and the focus alike, by their index. A failed
 * check or a refused change shows a message and leaves the dialog open; only success closes it.
 */
import { Component, inject, signal, viewChildren } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TextField } from '../../../families/text-field/text-field';
import { ApiPaths } from '../../../services/api-paths';
import { DbHelper } from '../../../services/db-helper';
import { MessageBox } from '../../../services/message-box';
import { FormDialog } from '../form-dialog/form-dialog';

/** Replaces the password of the signed-in user, who stays signed in. */
@Component({
  selector: 'tovi-passwd-change',
  imports: [FormDialog, TextField],
  template: `
    <form-dialog title="비밀번호 변경" [save]="confirm">
      @for (line of lines; track line) {
        <div class="line">
          <span>{{ line.label }}</span>
          <text-field
            type="password"
            placeholder=""
            [label]="line.label"
            [first]="$first"
            [value]="line.value()"
            (valueChange)="line.value.set($event)"
            (enter)="keyEnter($index)"
          />
        </div>
      }
    </form-dialog>
  `,
  styles: `
    .line {
      padding: 8px 4px 0 14px;
      border-bottom: 1px solid var(--line);
      background: var(--surface);
      color: var(--ink-soft);
      font-size: 13px;
    }

    text-field {
      min-height: var(--touch);
    }
  `,
})
export class PasswdChange {
  private readonly dbhelper = inject(DbHelper);
  private readonly messageBox = inject(MessageBox);
  private readonly dialog = inject(IonModalToken);
  /**
   * In the order of the template, so the index of a field is the index of its line.
   */
  private readonly fields = viewChildren(TextField);

  private readonly oldPw = signal('');
  private readonly newPw = signal('');
  private readonly newPwConf = signal('');

  /**
   * confirm refers to these by position: 0 is the old password and 1 the new one. A change of
   * order must be made there too.
   */
  protected readonly lines = [
    { label: '기존 비밀번호', value: this.oldPw, missing: '기존 비밀번호를 입력하세요.' },
    { label: '신규 비밀번호', value: this.newPw, missing: '신규 비밀번호를 입력하세요.' },
    { label: '비밀번호 확인', value: this.newPwConf, missing: '비밀번호 확인을 입력하세요.' },
  ];

  protected async keyEnter(line: number): Promise<void> {
    // Enter moves on only from a filled line. After the last one there is no field to focus, and
    // nothing is sent.
    if (!(await this.isMissing(line))) this.focus(line + 1);
  }

  /**
   * An arrow function, since the form dialog receives it as a plain value and calls it without
   * this object. The form's save button stays disabled until the promise settles, so each early
   * return enables it again.
   */
  protected readonly confirm = async (): Promise<void> => {
    // Stops at the first empty line, so the user sees one message at a time.
    for (const line of this.lines.keys()) if (await this.isMissing(line)) return;
    if (this.newPw() !== this.newPwConf()) return this.correct('신규 비밀번호와 비밀번호 확인이 동일하지 않습니다.', 1);

    const { reply, failure } = await this.dbhelper.save(ApiPaths.USERPWCHANGE, { PW_USER: this.oldPw(), NEW_PW_USER: this.newPw() });
    // Must come before the general check, which would also catch this code but not lead back to
    // the old password.
    if (reply?.errorcode === 'ERR_01') return this.correct('기존 비밀번호 오류입니다.', 0);
    // Only an empty errorcode is success. Without a reply the comparison holds as well, and
    // failure supplies the text.
    if (reply?.errorcode !== '') return this.messageBox.show(failure ?? reply!.errorMsg);
    await this.messageBox.show('변경되었습니다.');
    await this.dialog.dismiss();
  };

  private async isMissing(line: number): Promise<boolean> {
    const { value, missing } = this.lines[line]!;
    if (!value()) await this.correct(missing, line);
    return !value();
  }

  private async correct(message: string, line: number): Promise<void> {
    // The focus waits until show() has settled; the line to correct is focused afterwards.
    await this.messageBox.show(message);
    this.focus(line);
  }

  private focus(line: number): void {
    this.fields()[line]?.focus();
  }
}
