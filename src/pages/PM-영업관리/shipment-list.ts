import type { GridColumn } from '../../families/data-grid/grid-column';
import {
  all,
  bizCriterion,
  custCriterion,
  defaultBiz,
  periodCriteria,
  picCriterion,
  stateCriterion,
} from '../../families/document-list/criteria';
import type { ListDeclaration } from '../../families/document-list/list-declaration';
import { ApiPaths } from '../../services/api-paths';
import { dateFormatter } from '../../services/grid-helper';
import type { MultiLookupResult } from '../../services/help-dialog-types';
import { type ShipmentHeadRow, slipStates } from './shipment';

interface ShipmentListCriteria {
  bizInfo: MultiLookupResult;
  custInfo: MultiLookupResult;
  picInfo: MultiLookupResult;
  frSalesDate: string;
  toSalesDate: string;
  /** A code of `slipStates`, or "" for all. */
  salesSlipSt: string;
}

/** Edit list and inquiry search alike. */
export const shipmentSearch: Pick<
  ListDeclaration<ShipmentListCriteria, ShipmentHeadRow>,
  'caption' | 'open' | 'criteria' | 'path' | 'params' | 'alerts'
> = {
  caption: '출고정보',
  open: (common) => ({
    bizInfo: defaultBiz(),
    custInfo: all,
    picInfo: all,
    frSalesDate: common.getMonthFirsttDay(),
    toSalesDate: common.getMonthLasttDay(),
    salesSlipSt: '',
  }),
  criteria: [
    [bizCriterion, stateCriterion('salesSlipSt', '전표처리', slipStates)],
    periodCriteria('frSalesDate', 'toSalesDate', '출고일자'),
    [custCriterion, picCriterion],
  ],
  path: ApiPaths.SALES.SALES_SELECT,
  params: (criteria) => ({
    BIZ_CD: criteria.bizInfo.cdlist,
    FR_DT: criteria.frSalesDate,
    TO_DT: criteria.toSalesDate,
    CUST_CD: criteria.custInfo.cdlist,
    PIC_CD: criteria.picInfo.cdlist,
    SALES_SLIP_ST: criteria.salesSlipSt,
    GUBUN: 'HEAD',
  }),
  alerts: { refusal: 'messageBox', done: 'systemAlert' },
};

export const shipmentListColumns: readonly GridColumn<ShipmentHeadRow>[] = [
  { field: 'SALES_NO', header: '출고번호', width: 105, align: 'center' },
  { field: 'SALES_DT', header: '출고일자', width: 75, align: 'center', format: dateFormatter },
  { field: 'CUST_NM', header: '거래처' },
  { field: 'PIC_NM', header: '담당자', width: 70 },
  { field: 'SALES_SLIP_ST_NM', header: '전표처리', width: 75, align: 'center' },
  { field: 'ETC1', header: '비고1' },
  { field: 'BIZ_NM', header: '사업장', width: 70 },
];
