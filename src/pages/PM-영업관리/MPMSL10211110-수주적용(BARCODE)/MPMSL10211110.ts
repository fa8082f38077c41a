/*
 * Builds the barcode counterpart of MPMSL10211100, from the same openOrders source.
 */
import { referenceBarcodePage } from '../../../families/reference-barcode/reference-barcode';
import { openOrders } from '../shipment';

export const MPMSL10211110 = referenceBarcodePage({ ...openOrders.labels, title: '영업관리 ▶ 출고입력(수주적용) ▶ 수주적용' });
