import { Injectable } from '@angular/core';
import { AmountCalc } from './amount-calc';
import { dashed, readDate } from './common-service';
import { EnvSettings } from './env-settings';
import { DialogPageNames, type HelpDialogCodes, HelpDialogTypes, type HelpType, setHelpDialogParams } from './help-dialog-types';
import { LookupDialogs } from './lookup-dialogs';

/** What the columns of one kind have in common. */
export interface ColumnStyle {
  width: number;
  align?: 'right';
  format?: (value: unknown) => string;
}

/** Lookups that a grid cell opens, and how grids show numbers and dates. */
@Injectable({ providedIn: 'root' })
export class GridHelper extends LookupDialogs {
  SetItemDialog<Multi extends boolean = false>(multi?: Multi) {
    return this.search(HelpDialogTypes.ITEM_CD, {}, multi);
  }

  SetBomItemDialog(biz: string) {
    return this.search(HelpDialogTypes.BOM_ITEM_CD, { P_CODE2: biz });
  }

  SetItemUcDialog<Multi extends boolean = false>(record: Partial<HelpDialogCodes>, multi?: Multi) {
    return this.search(HelpDialogTypes.ITEM_UC, record, multi);
  }

  SetDefectDialog<Multi extends boolean = false>(biz: string, multi?: Multi) {
    return this.search(HelpDialogTypes.DEFECT_CD, { P_CODE2: biz }, multi);
  }

  /** The lot number that the user chose or typed. */
  SetLotDialog(record: HelpDialogCodes): Promise<string | undefined> {
    return this.enterLot(HelpDialogTypes.LOT_NO, record);
  }

  SetPdLotDialog(record: HelpDialogCodes): Promise<string | undefined> {
    return this.enterLot(HelpDialogTypes.PD_LOT_NO, record);
  }

  private enterLot(type: HelpType, record: HelpDialogCodes): Promise<string | undefined> {
    return this.open(DialogPageNames.LotInputHelpPage, setHelpDialogParams(type, record));
  }
}

export const qtyFormatter = (value: unknown): string => byCompany(value, EnvSettings.QTY_SCALE, EnvSettings.QTY_ROUND_TYPE);
export const ucFormatter = (value: unknown): string => byCompany(value, EnvSettings.UC_SCALE, EnvSettings.UC_ROUND_TYPE);
export const amtFormatter = (value: unknown): string => byCompany(value, EnvSettings.AMT_SCALE, EnvSettings.AMT_ROUND_TYPE);
export const amtKorFormatter = (value: unknown): string => byCompany(value, EnvSettings.AMT_VAT_SCALE, EnvSettings.AMT_VAT_ROUND_TYPE);

/** Columns of the same kind look the same everywhere. */
export const Style = {
  CheckBox: { width: 20 },
  Quantity: { width: 85, align: 'right', format: qtyFormatter },
  Price: { width: 85, align: 'right', format: ucFormatter },
  Amt: { width: 85, align: 'right', format: amtFormatter },
  AmtKor: { width: 85, align: 'right', format: amtKorFormatter },
} as const satisfies Record<string, ColumnStyle>;

/** A plain number, with as many decimals as it has. */
export const numberFormatter = (value: unknown): string => (Number(value) === 0 ? String(value ?? '') : grouped(String(Number(value))));

/** A stored date as yyyy-mm-dd; "" for what is no date. */
export function dateFormatter(value: unknown): string {
  const text = String(value ?? '');
  const date = text.length === 8 ? dashed(text) : text;
  return readDate(date.slice(0, 10)) ? date : '';
}

/** Zero shows as an empty cell, as does what is no number. */
function byCompany(value: unknown, scale: number, roundType: string): string {
  return Number(value) ? grouped(AmountCalc.convertNumber(value, scale, roundType).toFixed(scale)) : '';
}

function grouped(number: string): string {
  const [whole, decimals] = number.split('.');
  const groups = whole!.replace(/\B(?=(\d{3})+$)/g, ',');
  return decimals === undefined ? groups : `${groups}.${decimals}`;
}
