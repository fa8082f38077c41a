import { byCode, notNumbered } from '../../engine/reply-table';
import type { GridColumn } from '../../families/data-grid/grid-column';
import { ofHead, onePicCriterion, periodCriteria } from '../../families/document-list/criteria';
import { rowColumns, shownItem } from '../../families/document/line-columns';
import type { ReferenceApplyDeclaration, SourceColumn } from '../../families/reference-apply/reference-apply';
import type { ReferencePosting } from '../../families/reference-apply/reference-posting';
import { type CountedLine, countOf } from '../../families/stock/count-columns';
import { ApiPaths } from '../../services/api-paths';
import { dateFormatter } from '../../services/grid-helper';
import { type ReleaseFields, release, releaseHead, releaseKinds } from './release';
import { lotColumn } from './release-lines';

/** The head is entered as that of any new release. */
export const releaseReferenceHead = {
  head: releaseHead.head,
  headMissing: release.entry.headMissing,
  labels: [releaseKinds[1]],
  open: release.entry.open,
  date: 'mfDate',
} as const;

/** An open line of what production has asked for (MQ) or planned (PI). */
export interface WantedLine extends CountedLine {
  MQ_NO?: string;
  MQ_DT?: string;
  MQ_LINE_NO?: number;
  MQ_ETC1?: string;
  PI_NO?: string;
  PI_DT?: string;
  PI_LINE_NO?: number;
  PI_ETC1?: string;
  /** The line's number in the document that it comes from. */
  LINE_NO: number;
  FACTORY_NM: string;
  PRC_NM: string;
  WKS_NM: string;
  PD_NO: string;
  PIC_NM: string;
  PJT_NM: string;
}

/** What the new lines are made from, and which of their quantities is weighed against the stock. */
export const releasePosting = (MF_TYPE: '1' | '4', quantity: 'CPT_QTY' | 'QTY_SUM'): ReferencePosting<ReleaseFields, WantedLine> => ({
  act: '출고',
  path: ApiPaths.PM_INV.PD_REL_REF_SAVE,
  number: 'MF_NO',
  quantity,
  direction: 'OUT',
  record: (line, head, isFirst) => {
    const { MF_SEC, ETC1, ...copied } = release.kind.headCopy(head);
    return { ...line, ...copied, MF_TYPE, ...(isFirst && { ETC1 }) };
  },
  refusals: byCode(release.declared.codes.sourceSave, {
    monthClosed: '출고일자가 물류재고마감 되어 출고처리 할 수 없습니다.',
    productionClosed: '출고일자가 생산재고마감 되어 출고처리 할 수 없습니다.',
    noNumber: notNumbered,
  }),
});

export const requestNumber: GridColumn<WantedLine> = { field: 'MQ_NO', header: '청구번호', width: 112, align: 'center' };
export const planNumber: GridColumn<WantedLine> = { field: 'PI_NO', header: '투입번호', width: 112, align: 'center' };

interface Wanted {
  number: GridColumn<WantedLine>;
  date: { field: 'MQ_DT' | 'PI_DT'; header: string };
  remark: 'MQ_ETC1' | 'PI_ETC1';
  /** All lines that can be found are in the same state, which is only shown. */
  state?: { label: string; text: string };
  quantities: readonly SourceColumn<ReleaseFields, WantedLine>[];
}

type Page = ReferenceApplyDeclaration<ReleaseFields, WantedLine>;

const given = { control: 'shown', required: true } as const;

/** What the pages that pick a release's lines have in common. Where the goods leave from can still be chosen there. */
export const wantedLines = ({ number, date, remark, state, quantities }: Wanted): Omit<Page, 'title' | 'caption' | 'path' | 'posting'> => ({
  criteria: (head) => {
    const unit = { ...given, ...ofHead(head, 'bizInfo'), label: '사업장', field: 'BIZ_CD' };
    return [
      state ? [unit, { name: 'state', label: state.label, control: 'shown', start: () => state.text }] : [unit],
      periodCriteria('frDate', 'toDate', date.header),
      [
        { ...given, ...ofHead(head, 'storageInfo'), label: '창고' },
        {
          ...ofHead(head, 'lctInfo'),
          label: '장소',
          control: 'lookup',
          clearable: true,
          setting: 'LCT_YN',
          lookup: (controlhelper) => controlhelper.SetLctDialog(head.bizInfo.cd, head.storageInfo.cd),
        },
      ],
      [onePicCriterion(head)],
    ];
  },
  posted: 'lctInfo',
  columns: [
    ...rowColumns,
    number,
    { ...date, width: 86, align: 'center', format: dateFormatter },
    { field: 'FACTORY_NM', header: '공장' },
    { field: 'PRC_NM', header: '공정' },
    { field: 'WKS_NM', header: '작업장' },
    { field: 'PD_NO', header: '지시번호' },
    { field: 'PIC_NM', header: '담당자' },
    { field: remark, header: '비고1' },
    ...shownItem,
    ...quantities,
    { field: 'PJT_NM', header: '프로젝트', width: 75 },
    // Not every line comes with its sum.
    { ...lotColumn, search: (page, line) => lotColumn.search!(page, { ...line, QTY_SUM: countOf(line) }) },
    { field: 'ETC2', header: '비고2' },
  ],
});
