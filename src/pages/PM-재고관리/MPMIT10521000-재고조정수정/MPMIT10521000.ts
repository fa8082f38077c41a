import { check, confirm, exclude } from '../../../engine/delete-flow';
import { listPage } from '../../../families/document-list/document-list';
import { deleteDocuments, withoutShortDocuments } from '../../../families/document-list/list-actions';
import { rowColumns } from '../../../families/document/line-columns';
import { type AdjustmentRow, adjustment, directionOf } from '../adjustment';
import { adjustmentListColumns, adjustmentSearch } from '../adjustment-list';

export const MPMIT10521000 = listPage({
  ...adjustmentSearch('bizCtrl'),
  title: '재고관리 ▶ 재고조정수정',
  alerts: { missing: 'messageBox', refusal: 'systemAlert', done: 'messageBox' },
  columns: [...rowColumns, ...adjustmentListColumns],
  detail: 'MPMIT10521100',
  actions: [
    deleteDocuments<AdjustmentRow>({
      label: '조정삭제',
      key: 'IA_NO',
      paths: adjustment.kind.paths,
      steps: (list) => [confirm, check, exclude('untick'), withoutShortDocuments<AdjustmentRow>(list, 'PM_ADJUST', directionOf)],
    }),
  ],
});
