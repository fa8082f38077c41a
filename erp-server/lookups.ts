import type { HelpDialogTypes } from '../src/services/help-dialog-types.ts';
import { billOfMaterials } from './names.ts';
import type { Handlers } from './requests.ts';

type HelpId = (typeof HelpDialogTypes)[keyof typeof HelpDialogTypes]['helpid'];

interface Lookup {
  from: string;
  /** Code and name; the code also stands in the line below the name, with what `view` adds. */
  cd: string;
  nm: string;
  view?: string;
  /** Further columns of the reply, by the names under which the client reads or shows them. */
  columns?: Record<string, string>;
  /** Which column each condition narrows; one left empty narrows nothing. */
  conditions?: Record<string, string>;
  /** Whose rows; those of the company, unless told otherwise. */
  owner?: string;
}

/** An item's price for a price type, or for the company's own type where the request names none. */
const pricedItems = `
  (SELECT ITM.*, round(CASE GROUP_CD WHEN '002' THEN PUR_UC ELSE SALES_UC END * coalesce(PRICE_RATE, 100) / 100) UC
   FROM ITM LEFT JOIN UC_TYPE ON UC_TYPE.CORP_CODE = ITM.CORP_CODE AND UC_TYPE = coalesce(nullif(:P_CODE3, ''), :P_CODE5))`;

/** A piece has its code and a box another one. A sticker in the warehouse adds the lot behind a "/". */
const labels = `
  (SELECT *, BARCODE_NO LABEL, 1 QTY FROM ${pricedItems} UNION ALL SELECT *, BOX_BARCODE_NO, BOX_QTY FROM ${pricedItems} WHERE BOX_BARCODE_NO <> '')`;

/** What goes out comes from the lots that lie in the warehouse; what comes in may join any lot of its item. */
const lots = `
  (SELECT CORP_CODE, ITM_CD, LOT_NO, total(QTY) QTY FROM MOVEMENT
   WHERE LOT_NO <> '' AND (:P_CODE8 <> '0' OR listed(:P_CODE4, STORAGE_CD) AND (:P_CODE6 <> '1' OR listed(:P_CODE5, LCT_CD)))
   GROUP BY CORP_CODE, ITM_CD, LOT_NO HAVING :P_CODE8 <> '0' OR total(QTY) > 0)`;

const item: Lookup = {
  from: 'ITM',
  cd: 'ITM_CD',
  nm: 'ITM_NM',
  view: "STD || ' · ' || UNIT_NM",
  columns: { 규격: 'STD', 단위: 'UNIT_NM', LOT_YN: 'LOT_YN' },
};

const lookups: Record<Exclude<HelpId, 'BARCODE_INFO'>, Lookup> = {
  CORP_INFO: {
    from: 'CORP JOIN USER_DEFAULT USING (CORP_CODE)',
    cd: 'CORP_CODE',
    nm: 'CORP_NM',
    view: 'ADDR',
    columns: { MEMB_BUSNPERS_NO: 'MEMB_BUSNPERS_NO' },
    owner: 'ID_USER = :ID_USER',
  },
  BIZ_INFO: {
    from: 'BIZ',
    cd: 'BIZ_CD',
    nm: 'BIZ_NM',
    view: 'BUSNPLC_ADDR',
    columns: { DEPT_EMP_CD: 'DEPT_EMP_CD', 주소: 'BUSNPLC_ADDR' },
  },
  CUST_INFO: {
    from: 'CUST',
    cd: 'CUST_CD',
    nm: 'CUST_NM',
    view: "CEO_NM || ' · ' || ADDR",
    columns: { 대표자: 'CEO_NM', 전화번호: 'TEL_NO', 주소: 'ADDR' },
  },
  ITM_INFO: item,
  BOM_ITM_INFO: { ...item, columns: { ...item.columns, BOM등록: billOfMaterials('ITM') } },
  ITM_UC_INFO: { ...item, from: pricedItems, columns: { ...item.columns, UC: 'UC', 단가: 'UC', VAT_INCLUDE_ST: 'VAT_INCLUDE_ST' } },
  PIC_INFO: { from: 'PIC', cd: 'PIC_CD', nm: 'PIC_NM', view: 'DEPT_NM', columns: { 부서: 'DEPT_NM' } },
  UC_INFO: { from: 'UC_TYPE', cd: 'UC_TYPE', nm: 'UC_TYPE_NM', conditions: { P_CODE2: 'GROUP_CD' } },
  STORAGE_INFO: { from: 'STORAGE', cd: 'STORAGE_CD', nm: 'STORAGE_NM', conditions: { P_CODE2: 'BIZ_CD' } },
  DEPT_INFO: { from: 'DEPT', cd: 'DEPT_CD', nm: 'DEPT_NM', conditions: { P_CODE2: 'BIZ_CD' } },
  EMP_INFO: { from: 'EMP', cd: 'EMP_CD', nm: 'EMP_NM', conditions: { P_CODE2: 'BIZ_CD', P_CODE3: 'DEPT_CD' } },
  LCT_INFO: { from: 'LCT', cd: 'LCT_CD', nm: 'LCT_NM', conditions: { P_CODE2: 'BIZ_CD', P_CODE3: 'STORAGE_CD' } },
  FACTORY_INFO: { from: 'FACTORY', cd: 'FACTORY_CD', nm: 'FACTORY_NM', conditions: { P_CODE2: 'BIZ_CD' } },
  PRC_INFO: { from: 'PRC', cd: 'PRC_CD', nm: 'PRC_NM', conditions: { P_CODE2: 'BIZ_CD', P_CODE3: 'FACTORY_CD' } },
  WKS_INFO: { from: 'WKS', cd: 'WKS_CD', nm: 'WKS_NM', conditions: { P_CODE2: 'BIZ_CD', P_CODE3: 'FACTORY_CD', P_CODE4: 'PRC_CD' } },
  PJT_INFO: { from: 'PJT', cd: 'PJT_CD', nm: 'PJT_NM', view: 'CUST_NM', columns: { 거래처: 'CUST_NM' } },
  IA_KIND_INFO: { from: 'IA_KIND', cd: 'IA_KIND', nm: 'IA_KIND_NM' },
  DEFECT_INFO: { from: 'DEFECT', cd: 'DFT_CD', nm: 'DFT_NM', conditions: { P_CODE2: 'BIZ_CD' } },
  LOT_INFO: {
    from: lots,
    cd: 'LOT_NO',
    nm: 'LOT_NO',
    view: "printf('재고 %g', QTY)",
    conditions: { P_CODE7: 'ITM_CD' },
    columns: { 재고: 'QTY' },
  },
  PD_LOT_INFO: { from: lots, cd: 'LOT_NO', nm: 'LOT_NO', conditions: { P_CODE8: 'ITM_CD' } },
};

function select({ from, cd, nm, view, columns = {}, conditions = {}, owner = 'CORP_CODE = :CORP_CODE' }: Lookup): string {
  const tests = [
    owner,
    `found(:P_CODE, ${cd}, ${nm})`,
    ...Object.entries(conditions).map(([code, column]) => `listed(:${code}, ${column})`),
  ];
  const further = Object.entries(columns).map(([name, column]) => `, ${column} "${name}"`);
  const nmview = view ? `${cd} || coalesce(' · ' || nullif(${view}, ''), '')` : cd;
  return `SELECT ${cd} cd, ${nm} nm, ${nmview} nmview${further.join('')} FROM ${from} WHERE ${tests.join(' AND ')} ORDER BY cd`;
}

const statements = Object.fromEntries(Object.entries(lookups).map(([helpId, lookup]) => [helpId, select(lookup)]));
statements['BARCODE_INFO'] = `
  SELECT :P_CODE BARCODE_NO, ITM_CD, ITM_NM, STD, UNIT_NM, QTY, UC, VAT_INCLUDE_ST, substr(:P_CODE, length(LABEL) + 2) LOT_NO
  FROM ${labels} WHERE CORP_CODE = :CORP_CODE AND (LABEL = :P_CODE OR LOT_YN = '1' AND :P_CODE LIKE LABEL || '/_%')`;

export const lookupHandlers: Handlers = {
  'common/help-dialog': (db, request) => {
    const statement = statements[String(request['P_HELP_ID'])];
    return statement ? db.rows(statement, request) : [];
  },
};
