import { listPage } from '../../../families/document-list/document-list';
import { positionColumn } from '../../../families/document/line-columns';
import { releaseListColumns, releaseSearch } from '../release-list';

export const MPMIT10104240 = listPage({
  ...releaseSearch(),
  title: '재고관리 ▶ 생산자재출고조회',
  columns: [positionColumn, ...releaseListColumns],
  pageSize: 20,
  detail: 'MPMIT10104241',
  alerts: { refusal: 'messageBox', done: 'messageBox' },
});
