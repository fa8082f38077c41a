/** The vocabulary of "common/help-dialog", the one request behind every lookup. */
export interface HelpType {
  helpid: string;
  title: string;
}

export const HelpDialogTypes = {
  CORP_CODE: { helpid: 'CORP_INFO', title: '회사' },
  BIZ_CD: { helpid: 'BIZ_INFO', title: '사업장' },
  CUST_CD: { helpid: 'CUST_INFO', title: '거래처' },
  ITEM_CD: { helpid: 'ITM_INFO', title: '품목' },
  BOM_ITEM_CD: { helpid: 'BOM_ITM_INFO', title: '품목' },
  ITEM_UC: { helpid: 'ITM_UC_INFO', title: '품목' },
  PIC_CD: { helpid: 'PIC_INFO', title: '담당자' },
  UC_TYPE: { helpid: 'UC_INFO', title: '단가유형' },
  STORAGE_CD: { helpid: 'STORAGE_INFO', title: '창고' },
  DEPT_CD: { helpid: 'DEPT_INFO', title: '부서' },
  EMP_CD: { helpid: 'EMP_INFO', title: '사원' },
  LCT_CD: { helpid: 'LCT_INFO', title: '장소' },
  FACTORY_CD: { helpid: 'FACTORY_INFO', title: '공장' },
  PRC_CD: { helpid: 'PRC_INFO', title: '공정' },
  WKS_CD: { helpid: 'WKS_INFO', title: '작업장' },
  PJT_CD: { helpid: 'PJT_INFO', title: '프로젝트' },
  IA_KIND: { helpid: 'IA_KIND_INFO', title: '조정유형' },
  DEFECT_CD: { helpid: 'DEFECT_INFO', title: '불량' },
  LOT_NO: { helpid: 'LOT_INFO', title: 'LOT NO.' },
  PD_LOT_NO: { helpid: 'PD_LOT_INFO', title: 'LOT NO.' },
  BARCODE_NO: { helpid: 'BARCODE_INFO', title: 'BARCODE' },
} as const satisfies Record<string, HelpType>;

/** Conditions of a lookup; which field means what depends on the help id. `P_CODE` is the search text. */
export interface HelpDialogCodes {
  P_CODE: string;
  P_CODE2: string;
  P_CODE3: string;
  P_CODE4: string;
  P_CODE5: string;
  P_CODE6: string;
  P_CODE7: string;
  P_CODE8: string;
  P_CODE9: string;
}

export interface HelpDialogParams extends HelpDialogCodes {
  P_HELP_ID: string;
}

/** With this record a search dialog is opened. A local list spares the request. */
export interface HelpDialogRequest {
  title: string;
  params: HelpDialogParams;
  bindData?: LookupRow[];
}

/** One row of a lookup, kept exactly as the server sent it. Item rows also carry "규격", "단위" and more. */
export interface LookupRow {
  cd: string;
  nm: string;
  nmview?: string;
  [column: string]: unknown;
}

/** What the multi-choice dialog gives: the codes, each followed by "|", and one text for the field. */
export interface MultiLookupResult {
  cdlist: string;
  nm: string;
}

export const DialogPageNames = {
  SingleSearchPage: 'SingleSearchtPage',
  MultiSearchPage: 'MultiSearchPage',
  LotInputHelpPage: 'LotInputHelpPage',
  PasswdChangePage: 'PasswdChangePage',
  BarcodeManualPage: 'BarcodeManualPage',
  BarcodeAutoPage: 'BarcodeAutoPage',
  UserDefaultInfoPage: 'UserDefaultInfoPage',
} as const;

// prettier-ignore
export const getParamsType = (): HelpDialogCodes => ({
  P_CODE: '', P_CODE2: '', P_CODE3: '', P_CODE4: '', P_CODE5: '', P_CODE6: '', P_CODE7: '', P_CODE8: '', P_CODE9: '',
});

export function setHelpDialogParams(type: HelpType, record: HelpDialogCodes): HelpDialogRequest {
  const codes = Object.fromEntries(Object.keys(getParamsType()).map((code) => [code, record[code as keyof HelpDialogCodes] ?? '']));
  return { title: type.title, params: { P_HELP_ID: type.helpid, ...(codes as unknown as HelpDialogCodes) } };
}
