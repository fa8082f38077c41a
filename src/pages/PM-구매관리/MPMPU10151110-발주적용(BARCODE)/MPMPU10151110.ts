/*
 * Builds the barcode page of MPMPU10151100 from the open orders' label settings.
 */
import { referenceBarcodePage } from '../../../families/reference-barcode/reference-barcode';
import { openOrders } from '../receipt';

export const MPMPU10151110 = referenceBarcodePage({ ...openOrders.labels, title: '구매관리 ▶ 입고입력(발주적용) ▶ 발주적용' });
