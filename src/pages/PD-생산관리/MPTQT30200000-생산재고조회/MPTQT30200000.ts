/*
 * Declares the production stock inquiry as data alone; `stockInquiryPage` builds the page from it.
 */
import { stockInquiryPage } from '../../../families/stock-inquiry/stock-inquiry';
import { ApiPaths } from '../../../services/api-paths';

/**
 * `places` and `modes` both run from factory through process to workshop, each mode with its own
 * `GUBUN`.
 */
export const MPTQT30200000 = stockInquiryPage({
  title: '생산관리 ▶ 생산재고조회',
  path: ApiPaths.PD_INV.PD_INV_SELECT,
  places: ['factoryInfo', 'prcInfo', 'wksInfo'],
  modes: [
    { label: '공장재고', GUBUN: 'FACTORY' },
    { label: '공정재고', GUBUN: 'PRC' },
    { label: '작업장재고', GUBUN: 'WKS' },
  ],
});
