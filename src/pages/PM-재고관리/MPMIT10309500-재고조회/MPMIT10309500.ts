/*
 * Asks for stock by warehouse or by place, over one path, with `GUBUN` telling the two modes
 * apart.
 */
import { stockInquiryPage } from '../../../families/stock-inquiry/stock-inquiry';
import { ApiPaths } from '../../../services/api-paths';

export const MPMIT10309500 = stockInquiryPage({
  title: '재고관리 ▶ 재고조회',
  path: ApiPaths.PM_INV.PM_INV_SELECT,
  places: ['storageInfo', 'lctInfo'],
  modes: [
    { label: '창고재고', GUBUN: 'STORAGE' },
    { label: '장소재고', GUBUN: 'LCT' },
  ],
});
