import { listPage } from '../../../families/document-list/document-list';
import { positionColumn } from '../../../families/document/line-columns';
import { movementListColumns, movementSearch } from '../movement-list';

export const MPMIT10542000 = listPage({
  ...movementSearch({ biz: '사업장' }, { setting: 'PJT_YN' }),
  title: '재고관리 ▶ 재고이동조회',
  alerts: { refusal: 'messageBox', done: 'messageBox' },
  columns: [positionColumn, ...movementListColumns],
  pageSize: 20,
  detail: 'MPMIT10542100',
});
