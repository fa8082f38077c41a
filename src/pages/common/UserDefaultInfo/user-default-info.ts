/*
 * Shows a dialog in which users choose their own department, employee and storages, and saves
 * them. The choices live in a signal that starts as a copy of EnvSettings.USER_DEFAULT; each pick
 * opens a lookup and replaces one entry. Only after the server has accepted them are they written
 * back to the settings, so closing the dialog without saving changes nothing there.
 */
import { Component, inject, signal } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { FieldForm } from '../../../families/field-form/field-form';
import type { FormField, FormRow } from '../../../families/field-form/form-field';
import { ApiPaths } from '../../../services/api-paths';
import { ControlHelper } from '../../../services/control-helper';
import { DbHelper } from '../../../services/db-helper';
import { EnvSettings } from '../../../services/env-settings';
import type { LookupRow } from '../../../services/help-dialog-types';
import { MessageBox } from '../../../services/message-box';
import { FormDialog } from '../form-dialog/form-dialog';

/**
 * The keys double as the names of the form's fields, so the name of a picked field leads straight
 * to its entry. Each holds a code for the server and a name to show.
 */
interface Defaults {
  bizInfo: LookupRow;
  deptInfo: LookupRow;
  empInfo: LookupRow;
  inStorageInfo: LookupRow;
  outStorageInfo: LookupRow;
}

/**
 * The ids are those that openHelpDialog passes to `require`, and must match them. The unit is
 * locked: it is shown and limits the lookups, but is not chosen here.
 */
const lines: FormRow<FormField<Defaults>>[] = [
  [{ name: 'bizInfo', label: '사업장:', control: 'lookup', id: 'defaultBizCtrl', locked: () => true }],
  [{ name: 'deptInfo', label: '부서:', control: 'lookup', id: 'defaultDeptCtrl' }],
  [{ name: 'empInfo', label: '사원:', control: 'lookup' }],
  [{ name: 'inStorageInfo', label: '입고창고:', control: 'lookup' }],
  [{ name: 'outStorageInfo', label: '출고창고:', control: 'lookup' }],
];

/** The user's own defaults, with which the documents fill their headers. */
@Component({
  selector: 'tovi-user-default-info',
  imports: [FieldForm, FormDialog],
  template: `
    <form-dialog title="사용자기준정보" [save]="confirm">
      <tovi-field-form [rows]="lines" [values]="values()" (picked)="openHelpDialog($event.name)" />
    </form-dialog>
  `,
})
export class UserDefaultInfo {
  private readonly dbhelper = inject(DbHelper);
  private readonly controlhelper = inject(ControlHelper);
  private readonly messageBox = inject(MessageBox);
  private readonly dialog = inject(IonModalToken);

  protected readonly lines = lines;
  protected readonly values = signal(currentDefaults());

  /**
   * An employee needs a department first, the other fields a unit. Without it the user is sent to
   * the missing field and no lookup opens.
   */
  protected async openHelpDialog(name: keyof Defaults): Promise<void> {
    const { bizInfo, deptInfo } = this.values();
    if (name === 'empInfo' && !deptInfo.nm) return this.require('부서를 먼저 선택하세요.', 'defaultDeptCtrl');
    if (name !== 'empInfo' && !bizInfo.nm) return this.require('사업장을 먼저 선택하세요.', 'defaultBizCtrl');
    const row = await this.lookup(name);
    // A lookup without a result keeps the old choice. The new object is what makes the signal
    // notify the form.
    if (row) this.values.update((values) => ({ ...values, [name]: row }));
  }

  /**
   * An arrow function, because the template hands it to the dialog as a value and `this` must
   * still be the component.
   */
  protected readonly confirm = async (): Promise<void> => {
    const { bizInfo, deptInfo, empInfo, inStorageInfo, outStorageInfo } = this.values();
    const { reply, failure } = await this.dbhelper.save(ApiPaths.USERDEFAULTINFO, {
      BIZ_CD: bizInfo.cd,
      DEPT_CD: deptInfo.cd,
      EMP_CD: empInfo.cd,
      OUT_STORAGE_CD: outStorageInfo.cd,
      IN_STORAGE_CD: inStorageInfo.cd,
    });
    // A missing reply counts as failure too, since undefined is not an empty code. The dialog then
    // stays open and the settings keep their old values.
    if (reply?.errorcode !== '') return this.messageBox.show(failure ?? reply!.errorMsg);

    // Changes the existing object, so whoever holds it sees the new defaults. The employee is sent
    // as EMP_CD but kept here as DEPT_EMP_CD. The locked unit needs no update.
    Object.assign(EnvSettings.USER_DEFAULT, {
      DEPT_CD: deptInfo.cd,
      DEPT_NM: deptInfo.nm,
      DEPT_EMP_CD: empInfo.cd,
      DEPT_EMP_NM: empInfo.nm,
      OUT_STORAGE_CD: outStorageInfo.cd,
      OUT_STORAGE_NM: outStorageInfo.nm,
      IN_STORAGE_CD: inStorageInfo.cd,
      IN_STORAGE_NM: inStorageInfo.nm,
    });
    await this.messageBox.show('저장되었습니다.');
    await this.dialog.dismiss();
  };

  private require(message: string, field: string): Promise<void> {
    return this.controlhelper.requireCtrlAlertMsg(message, document.getElementById(field));
  }

  /**
   * Both storages fall through to the same dialog, which is limited by the unit alone.
   */
  private lookup(name: keyof Defaults): Promise<LookupRow | undefined> {
    const { bizInfo, deptInfo } = this.values();
    if (name === 'deptInfo') return this.controlhelper.SetDeptDialog(bizInfo.cd);
    if (name === 'empInfo') return this.controlhelper.SetEmpDialog(bizInfo.cd, deptInfo.cd);
    return this.controlhelper.SetStorageDialog(bizInfo.cd);
  }
}

/**
 * Missing defaults become empty strings, which the checks in openHelpDialog treat as not chosen.
 */
function currentDefaults(): Defaults {
  const defaults = EnvSettings.USER_DEFAULT;
  return {
    bizInfo: { cd: defaults.BIZ_CD ?? '', nm: defaults.BIZ_NM ?? '' },
    deptInfo: { cd: defaults.DEPT_CD ?? '', nm: defaults.DEPT_NM ?? '' },
    empInfo: { cd: defaults.DEPT_EMP_CD ?? '', nm: defaults.DEPT_EMP_NM ?? '' },
    inStorageInfo: { cd: defaults.IN_STORAGE_CD ?? '', nm: defaults.IN_STORAGE_NM ?? '' },
    outStorageInfo: { cd: defaults.OUT_STORAGE_CD ?? '', nm: defaults.OUT_STORAGE_NM ?? '' },
  };
}
