import { check, confirm, exclude } from '../../../engine/delete-flow';
import { listPage } from '../../../families/document-list/document-list';
import { deleteDocuments, withoutShortDocuments } from '../../../families/document-list/list-actions';
import { rowColumns } from '../../../families/document/line-columns';
import { type ReleaseRow, directionOf, release } from '../release';
import { releaseListColumns, releaseSearch } from '../release-list';

export const MPMIT10104230 = listPage({
  ...releaseSearch('bizCtrl'),
  title: '재고관리 ▶ 생산자재출고수정',
  columns: [...rowColumns, ...releaseListColumns],
  detail: 'MPMIT10104231',
  alerts: { missing: 'messageBox', refusal: 'systemAlert', done: 'messageBox' },
  actions: [
    deleteDocuments<ReleaseRow>({
      label: '출고삭제',
      key: 'MF_NO',
      paths: release.kind.paths,
      steps: (list) => [confirm, check, exclude('untick'), withoutShortDocuments<ReleaseRow>(list, 'PD_REL', directionOf)],
    }),
  ],
});
