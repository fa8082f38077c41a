import { inject } from '@angular/core';
import {
  DialogPageNames,
  type HelpDialogCodes,
  type HelpDialogRequest,
  HelpDialogTypes,
  type HelpType,
  type LookupRow,
  type MultiLookupResult,
  getParamsType,
  setHelpDialogParams,
} from './help-dialog-types';
import { Navigation } from './navigation';

/** One picked row, or with `multi` the codes of all ticked rows. */
type Picked<Multi extends boolean> = Multi extends true ? MultiLookupResult : LookupRow;

/**
 * Lookups that header fields and grid cells share. Each opens a search dialog and gives the user's choice;
 * undefined when the dialog was closed without one.
 */
export abstract class LookupDialogs {
  protected readonly navigation = inject(Navigation);

  SetPjtDialog<Multi extends boolean = false>(multi?: Multi) {
    return this.search(HelpDialogTypes.PJT_CD, {}, multi);
  }

  SetStorageDialog<Multi extends boolean = false>(biz: string, multi?: Multi) {
    return this.search(HelpDialogTypes.STORAGE_CD, { P_CODE2: biz }, multi);
  }

  SetLctDialog<Multi extends boolean = false>(biz: string, storage: string, multi?: Multi) {
    return this.search(HelpDialogTypes.LCT_CD, { P_CODE2: biz, P_CODE3: storage }, multi);
  }

  SetFactoryDialog<Multi extends boolean = false>(biz: string, multi?: Multi) {
    return this.search(HelpDialogTypes.FACTORY_CD, { P_CODE2: biz }, multi);
  }

  SetPrcDialog<Multi extends boolean = false>(biz: string, factory: string, multi?: Multi) {
    return this.search(HelpDialogTypes.PRC_CD, { P_CODE2: biz, P_CODE3: factory }, multi);
  }

  SetWksDialog<Multi extends boolean = false>(biz: string, factory: string, process: string, multi?: Multi) {
    return this.search(HelpDialogTypes.WKS_CD, { P_CODE2: biz, P_CODE3: factory, P_CODE4: process }, multi);
  }

  protected search<Multi extends boolean = false>(type: HelpType, codes: Partial<HelpDialogCodes>, multi?: Multi) {
    const request = setHelpDialogParams(type, { ...getParamsType(), ...codes });
    return this.open<Picked<Multi>>(multi ? DialogPageNames.MultiSearchPage : DialogPageNames.SingleSearchPage, request);
  }

  /** A dialog that gives nothing, or an empty text, has not chosen. */
  protected async open<Result>(dialog: string, request: HelpDialogRequest): Promise<Result | undefined> {
    return (await this.navigation.openDialog<Result>(dialog, request)) || undefined;
  }
}
