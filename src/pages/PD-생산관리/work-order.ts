import type { Numeric } from '../../engine/document-kind';

/** One step of a work order, as the list gets it: what is to be made of an item at one process. */
export interface WorkOrderStep {
  PD_NO: string;
  PD_LINE_NO: number;
  PRO_SEQ: number;
  PD_DT: string;
  LINE_NO: number;
  REL_NO: string;
  /** "1" 지시, "2" 진행, "3" 마감 */
  PRO_ST: string;
  PRO_ST_NM: string;
  /** The day on which the step is closed: chosen in the list, sent with the closing. */
  PRO_CLS_DT: string | null;
  PRO_START_DT: string;
  PRO_END_DT: string;
  /** Ordered, left to be made, and made so far. */
  PRO_PD_QTY: Numeric;
  PRO_PD_QTY_RED: Numeric;
  PRO_CPT_QTY: Numeric;
  PRO_CCS_QTY: Numeric;
  PRO_DFT_QTY: Numeric;
  ITM_CD: string;
  ITM_NM: string;
  STD: string;
  UNIT_NM: string;
  /** Not empty: the item has lot numbers. */
  LOT_YN: string;
  QC_YN: string;
  /** Where its results go; see the handling kinds. */
  PS_SEC: string;
  BIZ_CD: string;
  BIZ_NM: string;
  FACTORY_NM: string;
  PRC_NM: string;
  WKS_NM: string;
  PIC_CD: string;
  PIC_NM: string;
  ETC: string;
}

export const stepStates = { 1: '지시', 2: '진행', 3: '마감' } as const;
