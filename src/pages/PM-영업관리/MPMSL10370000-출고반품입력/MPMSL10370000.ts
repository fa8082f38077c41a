/*
 * Builds the sales return entry page and adds a print action.
 */
import { documentPage } from '../../../families/document/document-page';
import { salesReturn } from '../sales-return';
import { printSalesReturn } from '../sales-return-statement';
import { isReceiptPrintCustomer } from '../statement';

/**
 * Prints the page's current head together with the lines handed to the action.
 */
export const MPMSL10370000 = documentPage({
  ...salesReturn.entry,
  title: '영업관리 ▶ 출고반품입력',
  actions: [{ label: '프린트', shown: isReceiptPrintCustomer, run: (page, lines) => printSalesReturn(page.head(), lines, page) }],
});
