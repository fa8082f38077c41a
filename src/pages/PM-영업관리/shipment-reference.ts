/*
 * Offers two sources from which a shipment can be filled, open sales orders and passed
 * inspections. Both hang on one reference and so share its save path.
 */
import { stockTradeReference } from '../../families/reference-apply/stock-trade-reference';
import { ApiPaths } from '../../services/api-paths';
import { shipment } from './shipment';

/**
 * Both sources read SALES paths and take their lots as 'OUT'.
 */
export const shipmentReference = stockTradeReference(shipment, ApiPaths.SALES.SALES_REF_SAVE);

/**
 * Quantities in inspection are taken off, as they reach a shipment through passedInspections.
 */
export const openOrders = shipmentReference.source({
  word: '수주',
  state: { label: '수주마감', text: '미마감' },
  names: { number: 'SO_NO', date: 'SO_DT', line: 'SO_ITM_LINE_NO' },
  remark: 'MEMO',
  path: ApiPaths.SALES.SALES_SO_REF_SELECT,
  remainder: {
    path: ApiPaths.SALES.SALES_SO_REF_QTY_CHECK,
    // 50 ordered, 20 shipped, 5 and 5 in inspection leave 20.
    left: ({ quantity }) => quantity('SO_QTY') - quantity('APL_SALES_QTY') - quantity('R1_QTY') - quantity('R4_QTY'),
  },
  lots: 'OUT',
});

/** Goods that have passed wait where they were inspected. */
export const passedInspections = shipmentReference.source({
  word: '검사',
  state: { label: '합격여부', text: '합격' },
  names: { number: 'Q1_NO', date: 'Q1_DT', line: 'Q1_LINE_NO' },
  remark: 'MEMO',
  path: ApiPaths.SALES.SALES_QC_REF_SELECT,
  remainder: { path: ApiPaths.SALES.SALES_QC_REF_QTY_CHECK, left: ({ quantity }) => quantity('REF_QTY_CAL') },
  lots: 'OUT',
  inWarehouse: true,
});
