import type { GridColumn } from '../../families/data-grid/grid-column';
import { all, bizCriterion, custCriterion, defaultBiz, periodCriteria, picCriterion, stateCriterion } from '../../families/document-list/criteria';
import type { ListDeclaration } from '../../families/document-list/list-declaration';
import { ApiPaths } from '../../services/api-paths';
import { dateFormatter } from '../../services/grid-helper';
import type { MultiLookupResult } from '../../services/help-dialog-types';
import type { SalesOrderHead } from './sales-order';

export interface SalesOrderListCriteria {
  bizInfo: MultiLookupResult;
  custInfo: MultiLookupResult;
  picInfo: MultiLookupResult;
  frSoDate: string;
  toSoDate: string;
  /** "" all, "0" open, "1" closed */
  soClsSt: string;
}

/** Edit list and inquiry search alike. */
export const salesOrderSearch: Pick<
  ListDeclaration<SalesOrderListCriteria, SalesOrderHead>,
  'caption' | 'open' | 'criteria' | 'path' | 'params' | 'alerts'
> = {
  caption: '수주정보',
  open: (common) => ({
    bizInfo: defaultBiz(),
    custInfo: all,
    picInfo: all,
    frSoDate: common.getMonthFirsttDay(),
    toSoDate: common.getMonthLasttDay(),
    soClsSt: '',
  }),
  criteria: [
    [bizCriterion, stateCriterion('soClsSt', '수주마감', { 0: '미마감', 1: '마감' })],
    periodCriteria('frSoDate', 'toSoDate', '수주일자'),
    [custCriterion, picCriterion],
  ],
  path: ApiPaths.SALES.SO_SELECT,
  params: (criteria) => ({
    BIZ_CD: criteria.bizInfo.cdlist,
    FR_DT: criteria.frSoDate,
    TO_DT: criteria.toSoDate,
    CUST_CD: criteria.custInfo.cdlist,
    PIC_CD: criteria.picInfo.cdlist,
    SO_CLS_ST: criteria.soClsSt,
    GUBUN: 'HEAD',
  }),
  alerts: { refusal: 'systemAlert', done: 'messageBox' },
};

export const salesOrderListColumns: readonly GridColumn<SalesOrderHead>[] = [
  { field: 'SO_NO', header: '수주번호', width: 105, align: 'center' },
  { field: 'SO_DT', header: '수주일자', width: 75, align: 'center', format: dateFormatter },
  { field: 'CUST_NM', header: '거래처' },
  { field: 'PIC_NM', header: '담당자', width: 70 },
  { field: 'SO_CLS_ST_NM', header: '수주마감', width: 75, align: 'center' },
  { field: 'MEMO', header: '비고1' },
  { field: 'BIZ_NM', header: '사업장', width: 70 },
];
