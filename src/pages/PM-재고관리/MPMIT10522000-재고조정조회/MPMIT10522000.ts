import { listPage } from '../../../families/document-list/document-list';
import { positionColumn } from '../../../families/document/line-columns';
import { adjustmentListColumns, adjustmentSearch } from '../adjustment-list';

export const MPMIT10522000 = listPage({
  ...adjustmentSearch(),
  title: '재고관리 ▶ 재고조정조회',
  alerts: { refusal: 'messageBox', done: 'messageBox' },
  columns: [positionColumn, ...adjustmentListColumns],
  pageSize: 20,
  detail: 'MPMIT10522100',
});
