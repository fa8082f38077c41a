/** Names that replies carry beside their codes: where each stands, and under which code. */
const registers = {
  BIZ_NM: ['BIZ', 'BIZ_CD'],
  DEPT_NM: ['DEPT', 'DEPT_CD'],
  EMP_NM: ['EMP', 'EMP_CD'],
  CUST_NM: ['CUST', 'CUST_CD'],
  PIC_NM: ['PIC', 'PIC_CD'],
  UC_TYPE_NM: ['UC_TYPE', 'UC_TYPE'],
  ITM_NM: ['ITM', 'ITM_CD'],
  STD: ['ITM', 'ITM_CD'],
  UNIT_NM: ['ITM', 'ITM_CD'],
  LOT_YN: ['ITM', 'ITM_CD'],
  STORAGE_NM: ['STORAGE', 'STORAGE_CD'],
  LCT_NM: ['LCT', 'LCT_CD'],
  PJT_NM: ['PJT', 'PJT_CD'],
  FACTORY_NM: ['FACTORY', 'FACTORY_CD'],
  PRC_NM: ['PRC', 'PRC_CD'],
  WKS_NM: ['WKS', 'WKS_CD'],
  IA_KIND_NM: ['IA_KIND', 'IA_KIND'],
  DFT_NM: ['DEFECT', 'DFT_CD'],
} as const;

/** Codes whose texts never change: "0", "1", … */
const texts = {
  VAT_INCLUDE_ST: ['별도', '포함'],
  QC_YN: ['무검사', '검사'],
  SO_CLS_ST: ['미마감', '마감'],
  PO_CF_ST: ['미확정', '확정'],
  PO_CLS_ST: ['', '진행', '보류', '마감'],
  PUR_SLIP_ST: ['미확정', '매입확정', '회계처리'],
  SALES_SLIP_ST: ['미확정', '매출확정', '회계처리'],
  RTN_SLIP_ST: ['미확정', '반품확정', '회계처리'],
  PS_SEC: ['', '이동', '입고', '재고'],
  MAT_INPUT_YN: ['N', 'Y'],
  PRO_ST: ['', '지시', '진행', '마감'],
  MF_SEC: ['', '정상', '반품'],
  IA_SEC: ['', '재고조정(-)', '재고조정(+)'],
};

/** A column with the name that belongs to a code in the row `d`. */
export function nameOf(name: keyof typeof registers, code: string = registers[name][1], as: string = name): string {
  const [register, key] = registers[name];
  return `coalesce((SELECT ${name} FROM ${register} n WHERE n.CORP_CODE = d.CORP_CODE AND n.${key} = d.${code}), '') ${as}`;
}

/** A statement whose rows have the given columns, and beside each code its names. "TO_" stands before where something goes. */
export function withNames(columns: readonly string[], statement: string): string {
  const names = ['', 'TO_'].flatMap((to) =>
    Object.entries(registers)
      .filter(([name, [, code]]) => columns.includes(to + code) && !columns.includes(to + name))
      .map(([name, [, code]]) => nameOf(name as keyof typeof registers, to + code, to + name)),
  );
  const spelled = Object.entries(texts)
    .filter(([code]) => columns.includes(code))
    .map(([code, words]) => `CASE d.${code} ${words.map((word, value) => `WHEN '${value}' THEN '${word}'`).join(' ')} END ${code}_NM`);
  return `SELECT ${['d.*', ...names, ...spelled].join(', ')} FROM (${statement}) d`;
}

/** What the item of the row has where the company makes it itself. */
export const billOfMaterials = (row: string): string =>
  `CASE WHEN EXISTS (SELECT 1 FROM BOM b WHERE b.CORP_CODE = ${row}.CORP_CODE AND b.ITM_CD = ${row}.ITM_CD) THEN '등록' ELSE '' END`;
