/*
 * Applies requests to a release by barcode, with the same number and posting as MPMIT10104211.
 */
import { referenceBarcodePage } from '../../../families/reference-barcode/reference-barcode';
import { releasePosting, requestNumber } from '../release-reference';

export const MPMIT10104212 = referenceBarcodePage({
  title: '재고관리 ▶ 생산자재출고입력(청구적용) ▶ 청구적용',
  source: requestNumber,
  posting: releasePosting('1', 'CPT_QTY'),
});
