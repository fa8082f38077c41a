/*
 * Builds the shipment entry page and adds a print action.
 */
import { documentPage } from '../../../families/document/document-page';
import { shipment } from '../shipment';
import { printShipment } from '../shipment-statement';
import { isReceiptPrintCustomer } from '../statement';

/**
 * The print condition is passed uncalled, so it is not settled at load.
 */
export const MPMSL10210000 = documentPage({
  ...shipment.entry,
  title: '영업관리 ▶ 출고입력',
  actions: [{ label: '프린트', shown: isReceiptPrintCustomer, run: (page, lines) => printShipment(page.head(), lines, page) }],
});
