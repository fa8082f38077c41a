/*
 * Builds the shipment list for editing and adds a print action for the ticked shipments, which
 * also receives the chosen bizCriterion.
 */
import { bizCriterion } from '../../../families/document-list/criteria';
import { listPage } from '../../../families/document-list/document-list';
import { shipmentList } from '../shipment';
import { printShipments } from '../shipment-statement';
import { isReceiptPrintCustomer } from '../statement';

/**
 * The list's own actions are spread in again, as this key replaces them.
 */
export const MPMSL10213000 = listPage({
  ...shipmentList.edit,
  title: '영업관리 ▶ 출고수정',
  detail: 'MPMSL10213100',
  actions: [
    ...shipmentList.edit.actions,
    { label: '프린트', shown: isReceiptPrintCustomer, run: (list) => printShipments(list.ticked(), list.chosen(bizCriterion), list) },
  ],
});
