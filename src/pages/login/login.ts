import { Component, Injector, computed, inject, signal, viewChild } from '@angular/core';
import type { ViewDidEnter } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { lockClosed, people, person, search } from 'ionicons/icons';
import { pictureAddress } from '../../device/picture';
import { TextField } from '../../families/text-field/text-field';
import { ControlHelper } from '../../services/control-helper';
import { EnvSettings } from '../../services/env-settings';
import { MessageBox } from '../../services/message-box';
import { Navigation } from '../../services/navigation';
import { type Company, UserService } from '../../services/user-service';
import { INIT_LOGO_PATH, type LoginRecord, UserSession } from '../../services/user-session';

type Field = 'ID_USER' | 'PW_USER' | 'CORP_CODE';

/** Signs a user in, in two steps: id and password give the companies that the user may enter, the chosen company gives its settings. */
@Component({ selector: 'tovi-login', imports: [IonContent, IonIcon, TextField], templateUrl: './login.html', styleUrl: './login.css' })
export class Login implements ViewDidEnter {
  private readonly userService = inject(UserService);
  private readonly controlHelper = inject(ControlHelper);
  private readonly messageBox = inject(MessageBox);
  private readonly navigation = inject(Navigation);
  private readonly injector = inject(Injector);

  readonly account = signal<LoginRecord>({ ID_USER: UserSession.ID_USER, PW_USER: '', CORP_CODE: '', MEMB_BUSNPERS_NO: '' });
  /** Id and password of the form have passed the user check. */
  readonly isUserAuth = signal(false);
  /** The company of the form is one that the user may enter. */
  readonly isCorpAuth = signal(false);
  readonly isAutoLogin = signal(UserSession.IS_AUTO_LOGIN === '1');
  readonly imgPath = signal('');
  readonly canLogin = computed(() => this.isUserAuth() && this.isCorpAuth());

  protected readonly icons = { lockClosed, people, person, search };
  private readonly id = viewChild<TextField>('id');
  private readonly password = viewChild<TextField>('password');
  private readonly company = viewChild<TextField>('company');
  private corpInfo: Company[] = [];

  constructor() {
    void this.showLogo();
  }

  ionViewDidEnter(): void {
    this.focus(this.account().ID_USER ? 'PW_USER' : 'ID_USER');
  }

  async updateImg(): Promise<void> {
    const { ImageService } = await import('../../services/image-service');
    if (await this.injector.get(ImageService).presentActionSheet()) await this.showLogo();
  }

  /** A stored picture may have been lost with its file. */
  protected showInitialLogo(): void {
    this.imgPath.set(INIT_LOGO_PATH);
  }

  change(field: Field, value: string): void {
    this.account.update((account) => ({ ...account, [field]: value }));
    if (field === 'CORP_CODE') this.checkCorpCode();
    else this.inputChange();
  }

  /** The Enter key in a field. */
  async handleLogin(field: Field): Promise<void> {
    if (field === 'CORP_CODE') return this.canLogin() ? this.doLogin() : undefined;
    if (field === 'PW_USER' && !this.account().ID_USER) this.change('PW_USER', '');
    if (await this.isMissing('ID_USER')) return;
    if (field === 'ID_USER') return this.focus('PW_USER');
    if (await this.isMissing('PW_USER')) return;
    if (await this.userCheck()) this.focus('CORP_CODE');
  }

  async openHelpDialog(): Promise<void> {
    if ((await this.isMissing('ID_USER')) || (await this.isMissing('PW_USER'))) return;
    if (!this.isUserAuth() && !(await this.userCheck())) return;
    const company = await this.controlHelper.SetCorpDialog(this.corpInfo);
    if (!company) return;
    this.change('CORP_CODE', company.cd);
    this.isCorpAuth.set(true);
  }

  async doLogin(): Promise<void> {
    // While the menu is on its way, a second sign-in would empty the settings that the first has brought.
    if (this.messageBox.loading() !== undefined || this.navigation.moving) return;
    const account = this.account();
    EnvSettings.Clear();
    this.messageBox.showLoading();
    const { reply, failure } = await this.userService.login(account);
    this.messageBox.closeLoading();
    if (reply?.errorcode !== '') return this.messageBox.show(failure ?? reply!.errorMsg);
    UserSession.IS_LOGIN = '1';
    UserSession.IS_AUTO_LOGIN = this.isAutoLogin() ? '1' : '0';
    EnvSettings.SetInfo(reply);
    UserSession.SetInfo(account);
    await this.navigation.push('HomePage');
  }

  private async showLogo(): Promise<void> {
    this.imgPath.set(await pictureAddress(UserSession.LOGO_PATH).catch(() => INIT_LOGO_PATH));
  }

  /** True when the server knows the user; every refusal has been shown. */
  private async userCheck(): Promise<boolean> {
    if (this.messageBox.loading() !== undefined) return false;
    const { ID_USER, PW_USER } = this.account();
    this.messageBox.showLoading();
    const { reply, failure } = await this.userService.userCheck(ID_USER, PW_USER);
    this.messageBox.closeLoading();
    if (!reply) {
      await this.messageBox.show(failure);
      return false;
    }
    // Something else stands in the form by now: it has yet to be checked.
    if (this.account().ID_USER !== ID_USER || this.account().PW_USER !== PW_USER) return false;
    this.isUserAuth.set(reply.errorcode === '');
    if (this.isUserAuth()) this.accept(reply.token ?? '', reply.result ?? []);
    else await this.refuse(reply.errorcode, reply.errorMsg);
    return this.isUserAuth();
  }

  private accept(token: string, companies: Company[]): void {
    UserSession.HoldToken(token);
    this.corpInfo = companies;
    if (companies.length) this.account.update((account) => ({ ...account, MEMB_BUSNPERS_NO: companies[0].MEMB_BUSNPERS_NO }));
  }

  private async refuse(errorcode: string, errorMsg: string): Promise<void> {
    await this.messageBox.show(errorMsg);
    if (errorcode === 'ERR_01' || errorcode === 'ERR_02') this.focus('ID_USER');
    if (errorcode !== 'ERR_03') return;
    this.change('PW_USER', '');
    this.focus('PW_USER');
  }

  /** Another id or password has to be checked anew. */
  private inputChange(): void {
    if (!this.isUserAuth()) return;
    this.isUserAuth.set(false);
    this.change('CORP_CODE', '');
  }

  /** Without a list of companies the server's own lookup is the check. */
  private checkCorpCode(): void {
    if (this.corpInfo.length) this.isCorpAuth.set(this.corpInfo.some((company) => company.cd === this.account().CORP_CODE));
  }

  private async isMissing(field: 'ID_USER' | 'PW_USER'): Promise<boolean> {
    if (this.account()[field]) return false;
    await this.messageBox.show(field === 'ID_USER' ? '아이디를 입력하세요.' : '비밀번호를 입력하세요.');
    this.focus(field);
    return true;
  }

  /** At once: whoever has keys types on, and his company would go into the password. */
  private focus(field: Field): void {
    const fields = { ID_USER: this.id, PW_USER: this.password, CORP_CODE: this.company };
    // It may be unlocked, but is still drawn as locked.
    setTimeout(() => fields[field]()?.focus());
  }
}
