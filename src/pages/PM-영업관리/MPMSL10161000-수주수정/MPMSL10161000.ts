import { check, confirm, exclude } from '../../../engine/delete-flow';
import { listPage } from '../../../families/document-list/document-list';
import { deleteDocuments, updateState } from '../../../families/document-list/list-actions';
import { rowColumns } from '../../../families/document/line-columns';
import { ApiPaths } from '../../../services/api-paths';
import { type SalesOrderHead, salesOrder } from '../sales-order';
import { salesOrderListColumns, salesOrderSearch } from '../sales-order-list';

const update = { path: ApiPaths.SALES.SO_CLS_UPDATE, key: 'SO_NO' } as const;

export const MPMSL10161000 = listPage({
  ...salesOrderSearch,
  title: '영업관리 ▶ 수주수정',
  columns: [...rowColumns, ...salesOrderListColumns],
  detail: 'MPMSL10161100',
  actions: [
    updateState<SalesOrderHead>({
      ...update,
      label: '수주\n마감',
      state: { SO_CLS_ST: '1', SO_CLS_ST_NM: '마감' },
      texts: { already: '이미 마감 된 항목은 체크해제 하였습니다.', question: '마감하시겠습니까?', done: '마감되었습니다.' },
    }),
    updateState<SalesOrderHead>({
      ...update,
      label: '마감\n취소',
      state: { SO_CLS_ST: '0', SO_CLS_ST_NM: '미마감' },
      texts: { already: '이미 마감취소 된 항목은 체크해제 하였습니다.', question: '취소하시겠습니까?', done: '마감취소되었습니다.' },
    }),
    deleteDocuments<SalesOrderHead>({
      label: '수주삭제',
      key: 'SO_NO',
      paths: salesOrder.paths,
      steps: () => [check, confirm, exclude('keepTicks')],
    }),
  ],
});
