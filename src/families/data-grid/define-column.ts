import type { ColDef, SuppressKeyboardEventParams, ValueGetterFunc } from 'ag-grid-community';
import { Style } from '../../services/grid-helper';
import { buttonCell, textCell } from './button-cell';
import { ChoiceEditor } from './choice-editor';
import type { GridColumn } from './grid-column';

interface OwnColumn {
  /** Enough for a row number of four digits, or for a thumb, whatever width is declared. */
  width: number;
  look: 'center' | 'action';
  text: ValueGetterFunc;
}

/** The columns that show no field of the row. */
const OWN: Readonly<Partial<Record<string, OwnColumn>>> = {
  SEQ: { width: 40, look: 'center', text: ({ node }) => node!.rowIndex! + 1 },
  PLUS: { width: 44, look: 'action', text: () => '+' },
  MINUS: { width: 44, look: 'action', text: () => '-' },
  DELETE: { width: 44, look: 'action', text: () => '삭제' },
};
const TICK_WIDTH = 44;
/** What a button needs beyond the room that the declared widths leave for it. */
const BUTTON_WIDTH = { search: 32, searchWithClear: 48 };

const MOVES = new Set(['ArrowUp', 'ArrowDown', 'ArrowLeft', 'ArrowRight', 'Home', 'End', 'PageUp', 'PageDown', 'Tab', 'Enter', 'F2']);

/**
 * Typing opens no cell: the first key would go in as a letter before the input method is there for it ("r가나" for
 * "가나"), and a stray scan would overwrite the cell. While a syllable is being composed, its keys are the input method's.
 */
const suppressKeyboardEvent = ({ editing, event }: SuppressKeyboardEventParams): boolean =>
  editing ? event.isComposing : !MOVES.has(event.key);

export const everyColumn = {
  minWidth: 20,
  resizable: true,
  sortable: false,
  suppressMovable: true,
  suppressKeyboardEvent,
} satisfies ColDef;

export const tickColumn = (column: GridColumn<never>): ColDef => ({
  width: TICK_WIDTH,
  pinned: column.pinned ? 'left' : null,
  // Or it would come before the row number.
  lockPosition: false,
  suppressKeyboardEvent: () => false,
});

/** What cell edges and buttons take from a text. */
const TAKEN = { none: 9, search: 53, searchWithClear: 85 };

/**
 * Whether a text is cut off at the size that is read at arm's length, 15 px: a number on its one line, any other on two, which
 * are seldom full. Korean letters are twice as wide as others.
 */
const isLong = (text: string, room: number, isNumber: boolean): boolean =>
  text.replace(/[^ -~]/g, '--').length * 7.5 > (isNumber ? room : 1.7 * room);

/** The declared column in the words of the grid library. */
export function defineColumn<Row>(column: GridColumn<Row>, width: number): ColDef<Row> {
  const { field, button, idle, choices, editable, wrong } = column;
  const { align, format, ...style } = { width, ...(column.type && Style[column.type]), ...column };
  const own = OWN[field];
  const look = own?.look ?? align ?? 'text';
  const cellWidth = own?.width ?? style.width + (button ? BUTTON_WIDTH[button] : 0);
  const room = cellWidth - TAKEN[button ?? 'none'];
  return {
    colId: field,
    ...(own ? { valueGetter: own.text } : { field: field as ColDef<Row>['field'] }),
    headerName: column.header,
    headerClass: column.required ? 'required' : own?.look,
    width: cellWidth,
    ...(column.grows && { flex: 1, minWidth: style.width }),
    pinned: column.pinned === true ? 'left' : column.pinned,
    lockPosition: field === 'SEQ' ? 'left' : undefined,
    valueFormatter: format && (({ value }) => format(value)),
    // Whether the buttons are shown depends on other fields of the row.
    equals: button && (() => false),
    cellRenderer: button ? buttonCell(button, idle) : look === 'text' ? textCell : undefined,
    cellClass: look,
    cellClassRules: {
      long: ({ value }) => isLong(format?.(value) ?? String(value ?? ''), room, look === 'right'),
      ...(wrong && { wrong: ({ data }) => wrong(data!) }),
    },
    editable: editable && (({ data }) => editable(data!)),
    cellEditor: choices ? ChoiceEditor : 'agTextCellEditor',
    cellEditorParams: choices && { choices },
  };
}
