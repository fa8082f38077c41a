import type { DocumentLine } from '../../engine/document-kind';
import { EnvSettings } from '../../services/env-settings';
import type { LookupRow } from '../../services/help-dialog-types';
import type { GridColumn } from '../data-grid/grid-column';
import type { LineColumn } from './document-declaration';

/** Lines of goods. */
export interface GoodsLine extends DocumentLine {
  STD?: string;
  UNIT_NM?: string;
  BARCODE_NO: string | null;
}

/** The row's number, first in every grid. */
export const positionColumn = { field: 'SEQ', header: '', width: 23, align: 'center', pinned: true } as const satisfies GridColumn<unknown>;

/** With a tick box, where rows can be chosen. */
export const rowColumns = [
  positionColumn,
  { field: 'CHK', header: '', type: 'CheckBox', pinned: true },
] as const satisfies GridColumn<unknown>[];

/** The item of a row that is only read. Its name stays in view: what counts is at the other end. */
export const shownItem = [
  { field: 'ITM_CD', header: '품번' },
  { field: 'ITM_NM', header: '품명', width: 100, pinned: true },
  { field: 'STD', header: '규격' },
  { field: 'UNIT_NM', header: '단위', width: 40, align: 'center' },
] as const satisfies GridColumn<GoodsLine>[];

/** For the quantity that is ticked with the row, or was scanned: it stays in view as well. */
export const alwaysInView = { width: 70, pinned: 'right' } as const;

export const pickedGoods = (item: LookupRow): Pick<GoodsLine, 'ITM_CD' | 'ITM_NM' | 'STD' | 'UNIT_NM'> => ({
  ITM_CD: item.cd,
  ITM_NM: item.nm,
  STD: item['규격'] as string,
  UNIT_NM: item['단위'] as string,
});

/** Item code, item with its search button, specification and unit. The item stays in view: it tells whose quantity is entered. */
export const itemColumns = <Head, Line extends GoodsLine>({
  search,
  usable,
}: Pick<LineColumn<Head, Line>, 'search' | 'usable'>): LineColumn<Head, Line>[] => [
  { field: 'ITM_CD', header: '품번' },
  {
    usable,
    search: async (page, line) => {
      const item = await search!(page, line);
      // Another item has other labels and lots.
      return item && { ...item, BARCODE_NO: null, ...('LOT_NO' in line && { LOT_NO: '' }) };
    },
    field: 'ITM_NM',
    header: '품명',
    width: 100,
    pinned: true,
    required: true,
    button: 'search',
    code: 'ITM_CD',
    isItem: true,
  },
  { field: 'STD', header: '규격' },
  { field: 'UNIT_NM', header: '단위', width: 40, align: 'center' },
];

/** Whether the cell's buttons or its keypad do anything now. */
export const isUsable = <Head, Line>(
  { hasButtons, usable }: Pick<LineColumn<Head, Line>, 'hasButtons' | 'usable'>,
  line: Line,
  head: Head,
): boolean => (hasButtons?.(line) ?? true) && (usable?.(line, head) ?? true);

/** Lines that can belong to a project. */
export interface ProjectLine extends DocumentLine {
  PJT_CD?: string | null;
  PJT_NM: string | null;
}

export const projectColumn: LineColumn<unknown, ProjectLine> = {
  field: 'PJT_NM',
  header: '프로젝트',
  width: 100,
  button: 'searchWithClear',
  hasButtons: () => EnvSettings.PJT_YN === '1',
  code: 'PJT_CD',
  search: async ({ gridhelper }) => {
    const project = await gridhelper.SetPjtDialog();
    return project && { PJT_NM: project.nm, PJT_CD: project.cd };
  },
  clear: { PJT_NM: '', PJT_CD: '' },
};
