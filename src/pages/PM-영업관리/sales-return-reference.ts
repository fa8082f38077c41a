/*
 * Lets a sales return be filled from shipments, through one reference and its source of shipped
 * lines.
 */
import { stockTradeReference } from '../../families/reference-apply/stock-trade-reference';
import { ApiPaths } from '../../services/api-paths';
import { salesReturn } from './sales-return';

/**
 * Passes no options, so takesAnyDate is not set.
 */
export const salesReturnReference = stockTradeReference(salesReturn, ApiPaths.SALES.SALES_RTN_REF_SAVE);

/**
 * With 10 shipped and 3 returned, 7 remain.
 */
export const shippedLines = salesReturnReference.source({
  word: '출고',
  state: { label: '출고마감', text: '미마감' },
  names: { number: 'SALES_NO', date: 'SALES_DT', line: 'SALES_ITM_LINE_NO' },
  remark: 'M_ETC1',
  path: ApiPaths.SALES.SALES_RTN_SALES_REF_SELECT,
  remainder: { path: ApiPaths.SALES.SALES_RTN_SALES_REF_QTY_CHECK, left: ({ quantity }) => quantity('SALES_QTY') - quantity('RTN_QTY') },
  lots: 'IN',
});
