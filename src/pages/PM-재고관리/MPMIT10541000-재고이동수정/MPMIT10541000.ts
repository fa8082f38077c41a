import { check, confirm, exclude } from '../../../engine/delete-flow';
import { listPage } from '../../../families/document-list/document-list';
import { deleteDocuments, withoutShortDocuments } from '../../../families/document-list/list-actions';
import { rowColumns } from '../../../families/document/line-columns';
import { type MovementRow, movement } from '../movement';
import { movementListColumns, movementSearch } from '../movement-list';

export const MPMIT10541000 = listPage({
  ...movementSearch({ biz: '출고사업장', id: 'bizCtrl' }),
  title: '재고관리 ▶ 재고이동수정',
  alerts: { missing: 'messageBox', refusal: 'systemAlert', done: 'messageBox' },
  columns: [...rowColumns, ...movementListColumns],
  detail: 'MPMIT10541100',
  actions: [
    deleteDocuments<MovementRow>({
      label: '이동삭제',
      key: 'IM_NO',
      paths: movement.kind.paths,
      steps: (list) => [confirm, check, exclude('untick'), withoutShortDocuments(list, 'PM_MOVE', 'OUT')],
    }),
  ],
});
