import { Injectable } from '@angular/core';
import { systemAlert } from '../device/system-alert';
import { EnvSettings } from './env-settings';
import { DialogPageNames } from './help-dialog-types';

/** A code that the server stores, with the name that the screen shows for it. */
export interface CodeName {
  cd: string;
  nm: string;
}

/** Dates and the stock-close check: what every business page needs and no server has to answer. */
@Injectable({ providedIn: 'root' })
export class CommonService {
  readonly singleSearchPage = DialogPageNames.SingleSearchPage;
  readonly multiSearchPage = DialogPageNames.MultiSearchPage;
  readonly barcodeManualPage = DialogPageNames.BarcodeManualPage;
  readonly barcodeAutoPage = DialogPageNames.BarcodeAutoPage;

  /** Accepts yyyymmdd, yyyy-mm-dd and yyyy/mm/dd. */
  isdate(text: string): boolean {
    return readDate(text) !== undefined;
  }

  convertDateToString(date: Date, separator = '-'): string {
    return [String(date.getFullYear()).padStart(4, '0'), twoDigits(date.getMonth() + 1), twoDigits(date.getDate())].join(separator);
  }

  getToday(separator = '-'): string {
    return this.convertDateToString(new Date(), separator);
  }

  getMonthFirsttDay(separator = '-'): string {
    const today = new Date();
    return this.convertDateToString(new Date(today.getFullYear(), today.getMonth(), 1), separator);
  }

  getMonthLasttDay(separator = '-'): string {
    const today = new Date();
    return this.convertDateToString(new Date(today.getFullYear(), today.getMonth() + 1, 0), separator);
  }

  getHhMm(separator = ':'): string {
    const now = new Date();
    return twoDigits(now.getHours()) + separator + twoDigits(now.getMinutes());
  }

  /** One syllable; "" for a text that is no date. */
  getDayOfWeek(text: string): string {
    const date = readDate(text);
    return date ? '일월화수목금토'[date.getDay()] : '';
  }

  delay(milliseconds = 300): Promise<void> {
    return new Promise((resolve) => setTimeout(resolve, milliseconds));
  }

  /** The business unit's last closed month when the date (yyyymmdd) lies in a closed one, else "". */
  closedMonth(biz: string, date: string): string {
    const closed = EnvSettings.CLS_DATE.find((month) => month.BIZ_CD === biz)?.MAX_CLS_DT;
    return Number(closed) && Number(left(date, 6)) <= Number(closed) ? String(closed) : '';
  }

  /** As `closedMonth`; the user is told of it unless `showAlert` is false. */
  async checkCloseDate(biz: string, date: string, showAlert = true): Promise<string> {
    const closed = this.closedMonth(biz, date);
    if (closed && showAlert) systemAlert(`재고마감되었습니다. 다시 확인하시기 바랍니다.\n최종마감월:${closed}`);
    return closed;
  }
}

export const getVatIncludeSt = (): CodeName[] => [
  { cd: '0', nm: '별도' },
  { cd: '1', nm: '포함' },
];
export const getVatIncludeStNm = (): string[] => namesOf(getVatIncludeSt());
export const getVatIncludeStCd = (name: string): string => codeOf(name, getVatIncludeSt()) ?? '0';

export const getVatType = (): CodeName[] => [
  { cd: '1', nm: '과세' },
  { cd: '2', nm: '영세' },
  { cd: '3', nm: '면세' },
];

export const getQcYn = (): CodeName[] => [
  { cd: '0', nm: '무검사' },
  { cd: '1', nm: '검사' },
];
export const getQcYnNm = (): string[] => namesOf(getQcYn());
export const getQcYnCd = (name: string): string => codeOf(name, getQcYn()) ?? '0';

export const left = (text: string, count: number): string => text.slice(0, count);

export const right = (text: string, count: number): string => text.slice(Math.max(0, text.length - count));

const namesOf = (list: CodeName[]): string[] => list.map((entry) => entry.nm);

const codeOf = (name: string, list: CodeName[]): string | undefined => list.find((entry) => entry.nm === name)?.cd;

const twoDigits = (number: number): string => String(number).padStart(2, '0');

/** Eight digits as yyyy-mm-dd. */
export const dashed = (date: string): string => [date.slice(0, 4), date.slice(4, 6), date.slice(6)].join('-');

export function readDate(text: string): Date | undefined {
  const [, year, , month, day] = /^(\d{4})([-/]?)(\d\d)\2(\d\d)$/.exec(text) ?? [];
  const date = new Date(Number(year), Number(month) - 1, Number(day));
  // A day that doesn't exist rolls over into another month, and a year below 100 into another century.
  const exists = date.getFullYear() === Number(year) && date.getMonth() === Number(month) - 1 && date.getDate() === Number(day);
  return exists ? date : undefined;
}
