/*
 * Offers two sources from which a receipt can be filled, open purchase orders and passed
 * inspections. Both hang on one reference and so share its save path.
 */
import { stockTradeReference } from '../../families/reference-apply/stock-trade-reference';
import { ApiPaths } from '../../services/api-paths';
import { receipt } from './receipt';

/**
 * The takesAnyDate option applies to the reference as a whole, hence to both sources.
 */
export const receiptReference = stockTradeReference(receipt, ApiPaths.PUR.PUR_REF_SAVE, { takesAnyDate: true });

/**
 * Quantities in inspection are taken off too, as they reach a receipt through passedInspections.
 */
export const openOrders = receiptReference.source({
  word: '발주',
  state: { label: '발주마감', text: '미마감' },
  names: { number: 'PO_NO', date: 'PO_DT', line: 'PO_ITM_LINE_NO' },
  remark: 'MEMO',
  path: ApiPaths.PUR.PUR_PO_REF_SELECT,
  remainder: {
    path: ApiPaths.PUR.PUR_PO_REF_QTY_CHECK,
    // 100 ordered, 30 received, 20 and 10 in inspection leave 40.
    left: ({ quantity }) => quantity('PO_QTY') - quantity('APL_PUR_QTY') - quantity('R2_QTY') - quantity('R5_QTY'),
  },
  lots: 'IN',
});

/** Goods that have passed wait where they were inspected. */
export const passedInspections = receiptReference.source({
  word: '검사',
  state: { label: '합격여부', text: '합격' },
  names: { number: 'Q2_NO', date: 'Q2_DT', line: 'Q2_LINE_NO' },
  remark: 'MEMO',
  path: ApiPaths.PUR.PUR_QC_REF_SELECT,
  remainder: { path: ApiPaths.PUR.PUR_QC_REF_QTY_CHECK, left: ({ quantity }) => quantity('REF_QTY_CAL') },
  lots: 'IN',
  inWarehouse: true,
});
