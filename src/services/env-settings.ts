import { storage } from '../device/storage';
import type { Reply } from './reply';

/** Settings of the first result set, in the order in which they are written. */
// prettier-ignore
const companySettings = [
  'QTY_RED_CHECK_YN', 'PJT_YN', 'LOT_YN', 'LCT_YN', 'WKS_YN', 'BARCODE_YN', 'SERIAL_YN', 'PM_CLOSE_YN', 'PD_CLOSE_YN', 'INV_CTRL_YN',
  'QTY_SCALE', 'QTY_ROUND_TYPE', 'UC_SCALE', 'UC_ROUND_TYPE', 'AMT_VAT_SCALE', 'AMT_VAT_ROUND_TYPE', 'AMT_SCALE', 'AMT_ROUND_TYPE',
  'EST_SO_REF_YN', 'SALES_UC_TYPE', 'SALES_UC_TYPE_SUB', 'PUR_UC_TYPE', 'PUR_UC_TYPE_SUB', 'INV_MOVE_YN',
] as const;
const inspectionSettings = ['SO_QC_YN', 'PO_QC_YN', 'RTN_QC_YN', 'MFG_QC_YN'] as const;
const storedSettings = [...companySettings, ...inspectionSettings];

type Setting = (typeof storedSettings)[number];
type Scale = Extract<Setting, `${string}_SCALE`>;
type StoredSettings = Record<Exclude<Setting, Scale>, string> & Record<Scale, number>;

/** The user's own defaults, with which the pages fill their headers. */
// prettier-ignore
export type UserDefault = Partial<
  Record<
    | 'BIZ_CD' | 'BIZ_NM' | 'DEPT_CD' | 'DEPT_NM' | 'DEPT_EMP_CD' | 'DEPT_EMP_NM'
    | 'SALES_CUST_CD' | 'SALES_CUST_NM' | 'SALES_UC_TYPE' | 'SALES_UC_TYPE_NM'
    | 'PUR_CUST_CD' | 'PUR_CUST_NM' | 'PUR_UC_TYPE' | 'PUR_UC_TYPE_NM'
    | 'IN_STORAGE_CD' | 'IN_STORAGE_NM' | 'OUT_STORAGE_CD' | 'OUT_STORAGE_NM'
    | 'FACTORY_CD' | 'FACTORY_NM' | 'PRC_CD' | 'PRC_NM' | 'IA_KIND' | 'IA_KIND_NM'
    | 'REPSTV_NM' | 'BUSNPLC_REGS_NO' | 'BUSNPLC_ADDR' | 'BUSNPLC_NO',
    string
  >
>;

/** The last month closed for stock in a business unit, as yyyymm. */
interface CloseMonth {
  BIZ_CD: string;
  MAX_CLS_DT: string;
}

/** Reply of the sign-in and of "common/env-select": five result sets. */
export type SettingsReply = Reply<Record<string, unknown>[]> & { result: Record<string, unknown>[][] };

/** Held in memory only: filled at every sign-in. */
const memory = { BIZ_INFO: [] as Record<string, unknown>[], USER_DEFAULT: {} as UserDefault, CLS_DATE: [] as CloseMonth[] };

const operations = {
  SetInfo({ result: [company, units, defaults, closeMonths, inspection] }: SettingsReply): void {
    EnvSettings.Clear();
    for (const name of companySettings) storage.write(name, company?.[0]?.[name]);
    EnvSettings.BIZ_INFO = units ?? [];
    // What the user hasn't chosen may come as null: it would pass for a choice.
    const chosen = Object.entries(defaults?.[0] ?? {}).filter(([, value]) => value !== null);
    EnvSettings.USER_DEFAULT = Object.fromEntries(chosen) as UserDefault;
    EnvSettings.CLS_DATE = (closeMonths as unknown as CloseMonth[]) ?? [];
    for (const name of inspectionSettings) storage.write(name, inspection?.[0]?.[name]);
  },

  Clear(): void {
    for (const name of storedSettings) storage.write(name, '');
    Object.assign(EnvSettings, { BIZ_INFO: [], USER_DEFAULT: {}, CLS_DATE: [] });
  },
};

/** Settings of the company that the user signed in to. Each but those above is written to the device's storage at once. */
export const EnvSettings: StoredSettings & typeof memory & typeof operations = Object.defineProperties(
  { ...memory, ...operations } as StoredSettings & typeof memory & typeof operations,
  Object.fromEntries(
    storedSettings.map((name) => [
      name,
      {
        get: () => (name.endsWith('_SCALE') ? Number(storage.read(name) || 4) : storage.read(name)),
        set: (value: unknown) => storage.write(name, value),
      },
    ]),
  ),
);
