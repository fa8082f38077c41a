/*
 * Builds the sales order list for editing, with two extra actions that close ticked orders or open
 * them again. Both update the same state through one path and differ in the value they set, '1' or
 * '0'.
 */
import { listPage } from '../../../families/document-list/document-list';
import { updateState } from '../../../families/document-list/list-actions';
import type { OrderRow } from '../../../families/trade/trade-order';
import { ApiPaths } from '../../../services/api-paths';
import { salesOrderList } from '../sales-order';

/**
 * Without as const the key would widen to string and lose its link to a field name.
 */
const update = { path: ApiPaths.SALES.SO_CLS_UPDATE, key: 'SO_NO' } as const;

/**
 * Setting actions replaces the spread ones, so they are added back last.
 */
export const MPMSL10161000 = listPage({
  ...salesOrderList.edit,
  title: '영업관리 ▶ 수주수정',
  detail: 'MPMSL10161100',
  actions: [
    updateState<OrderRow>({
      ...update,
      label: '수주\n마감',
      state: { SO_CLS_ST: '1', SO_CLS_ST_NM: '마감' },
      texts: { already: '이미 마감 된 항목은 체크해제 하였습니다.', question: '마감하시겠습니까?', done: '마감되었습니다.' },
    }),
    updateState<OrderRow>({
      ...update,
      label: '마감\n취소',
      state: { SO_CLS_ST: '0', SO_CLS_ST_NM: '미마감' },
      texts: { already: '이미 마감취소 된 항목은 체크해제 하였습니다.', question: '취소하시겠습니까?', done: '마감취소되었습니다.' },
    }),
    ...salesOrderList.edit.actions,
  ],
});
