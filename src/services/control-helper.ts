import { Injectable, inject } from '@angular/core';
import { dashed } from './common-service';
import {
  DialogPageNames,
  type HelpDialogParams,
  HelpDialogTypes,
  type LookupRow,
  getParamsType,
  setHelpDialogParams,
} from './help-dialog-types';
import { LookupDialogs } from './lookup-dialogs';
import { MessageBox } from './message-box';

/** Lookups of header fields and search criteria, and the warning at a field that is missing. */
@Injectable({ providedIn: 'root' })
export class ControlHelper extends LookupDialogs {
  private readonly msgBox = inject(MessageBox);

  /** Over the given companies without a request; without any, over the server's. */
  SetCorpDialog(companies: LookupRow[] = []): Promise<LookupRow | undefined> {
    if (!companies.length) return this.search(HelpDialogTypes.CORP_CODE, {});
    const request = setHelpDialogParams(HelpDialogTypes.CORP_CODE, getParamsType());
    return this.open(DialogPageNames.SingleSearchPage, { ...request, bindData: companies });
  }

  SetBizDialog<Multi extends boolean = false>(multi?: Multi) {
    return this.search(HelpDialogTypes.BIZ_CD, {}, multi);
  }

  SetCustDialog<Multi extends boolean = false>(multi?: Multi) {
    return this.search(HelpDialogTypes.CUST_CD, {}, multi);
  }

  SetPicDialog<Multi extends boolean = false>(multi?: Multi) {
    return this.search(HelpDialogTypes.PIC_CD, {}, multi);
  }

  SetSalesUcTypeDialog<Multi extends boolean = false>(multi?: Multi) {
    return this.search(HelpDialogTypes.UC_TYPE, { P_CODE2: '003' }, multi);
  }

  SetPurUcTypeDialog<Multi extends boolean = false>(multi?: Multi) {
    return this.search(HelpDialogTypes.UC_TYPE, { P_CODE2: '002' }, multi);
  }

  SetIaKindDialog<Multi extends boolean = false>(multi?: Multi) {
    return this.search(HelpDialogTypes.IA_KIND, {}, multi);
  }

  SetDeptDialog<Multi extends boolean = false>(biz: string, multi?: Multi) {
    return this.search(HelpDialogTypes.DEPT_CD, { P_CODE2: biz }, multi);
  }

  SetEmpDialog<Multi extends boolean = false>(biz: string, department: string, multi?: Multi) {
    return this.search(HelpDialogTypes.EMP_CD, { P_CODE2: biz, P_CODE3: department }, multi);
  }

  /** Existing lot numbers: the record says whether of stock or of production. */
  SetLotDialog(record: HelpDialogParams): Promise<LookupRow | undefined> {
    const production = record.P_HELP_ID === HelpDialogTypes.PD_LOT_NO.helpid;
    return this.search(production ? HelpDialogTypes.PD_LOT_NO : HelpDialogTypes.LOT_NO, record);
  }

  /** Shows the message and, once it is closed, frames the field at fault. */
  async requireCtrlAlertMsg(message: string, element: HTMLElement | null | undefined): Promise<void> {
    await this.msgBox.show(message);
    this.ctrlSetFocus(element);
  }

  ctrlSetFocus(element: HTMLElement | null | undefined): void {
    if (!element) return;
    element.scrollIntoView({ block: 'nearest' });
    element.style.border = '1px solid red';
    element.style.borderRadius = '5px';
    setTimeout(() => (element.style.border = ''), 1000);
  }
}

/** A stored date as yyyy-mm-dd; "" when it doesn't have eight characters besides its dashes. */
export function GetDatetimeControlValue(text: string | null | undefined): string {
  const digits = (text ?? '').replaceAll('-', '');
  return digits.length === 8 ? dashed(digits) : '';
}
