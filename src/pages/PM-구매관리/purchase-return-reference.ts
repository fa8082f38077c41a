/*
 * Lets a purchase return be filled from receipts: the reference supplies the head page and the
 * save path, and its source supplies the lines to choose from.
 */
import { stockTradeReference } from '../../families/reference-apply/stock-trade-reference';
import { ApiPaths } from '../../services/api-paths';
import { purchaseReturn } from './purchase-return';

/**
 * A line's remainder is received minus returned: 10 received and 3 returned leave 7.
 */
export const purchaseReturnReference = stockTradeReference(purchaseReturn, ApiPaths.PUR.PUR_RTN_REF_SAVE);

/** The grid and its messages call a receipt 출고 as well. */
export const receivedLines = purchaseReturnReference.source({
  word: '입고',
  listedAs: '출고',
  state: { label: '입고마감', text: '미마감' },
  names: { number: 'PUR_NO', date: 'PUR_DT', line: 'PUR_ITM_LINE_NO' },
  remark: 'M_ETC1',
  path: ApiPaths.PUR.PUR_RTN_PUR_REF_SELECT,
  remainder: { path: ApiPaths.PUR.PUR_RTN_PUR_REF_QTY_CHECK, left: ({ quantity }) => quantity('PUR_QTY') - quantity('RTN_QTY') },
  lots: 'IN',
});
