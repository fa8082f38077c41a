import type { ColDef, SuppressKeyboardEventParams, ValueGetterFunc } from 'ag-grid-community';
import type { GridHelper } from '../../services/grid-helper';
import { buttonCell } from './button-cell';
import { ChoiceEditor } from './choice-editor';
import type { GridColumn } from './grid-column';

/** Wide enough for a row number of four digits, or for a thumb, whatever width is declared. */
const OWN_WIDTH: Readonly<Partial<Record<string, number>>> = { SEQ: 40, CHK: 44, PLUS: 42, MINUS: 42, DELETE: 46 };
/** What a button needs beyond the room that the declared widths leave for it. */
const BUTTON_WIDTH = { search: 14, searchWithClear: 36 };

const OWN_TEXT: Readonly<Partial<Record<string, ValueGetterFunc>>> = {
  SEQ: ({ node }) => node!.rowIndex! + 1,
  PLUS: () => '+',
  MINUS: () => '-',
  DELETE: () => '삭제',
};

const MOVES = new Set(['ArrowUp', 'ArrowDown', 'ArrowLeft', 'ArrowRight', 'Home', 'End', 'PageUp', 'PageDown', 'Tab', 'Enter', 'F2']);

/**
 * Typing opens no cell: the first key would go in as a letter before the input method is there for it ("r가나" for
 * "가나"), and a stray scan would overwrite the cell. While a syllable is being composed, its keys are the input method's.
 */
const suppressKeyboardEvent = ({ editing, event }: SuppressKeyboardEventParams): boolean =>
  editing ? event.isComposing : !MOVES.has(event.key);

export const everyColumn: ColDef = { minWidth: 20, resizable: true, sortable: false, suppressMovable: true, suppressKeyboardEvent };

export const tickColumn = (column: GridColumn<never>): ColDef => ({
  width: OWN_WIDTH['CHK'],
  pinned: column.pinned ? 'left' : null,
  // Or it would come before the row number.
  lockPosition: false,
  suppressKeyboardEvent: () => false,
});

/** The declared column in the words of the grid library. */
export function defineColumn<Row>(column: GridColumn<Row>, styles: GridHelper['Style'], width: number): ColDef<Row> {
  const { field, button, choices, editable, wrong } = column;
  const { align, format, ...style } = { width, ...(column.type && styles[column.type]), ...column };
  const text = OWN_TEXT[field];
  return {
    colId: field,
    ...(text ? { valueGetter: text } : { field: field as ColDef<Row>['field'] }),
    headerName: column.header,
    headerClass: column.required ? 'required' : undefined,
    hide: column.hidden,
    width: OWN_WIDTH[field] ?? style.width + (button ? BUTTON_WIDTH[button] : 0),
    pinned: column.pinned ? 'left' : undefined,
    lockPosition: field === 'SEQ' ? 'left' : undefined,
    valueFormatter: format && (({ value }) => format(value)),
    cellRenderer: button && buttonCell(button),
    cellClass: text && field !== 'SEQ' ? 'action' : align,
    cellClassRules: wrong && { wrong: ({ data }) => wrong(data!) },
    editable: editable && (({ data }) => editable(data!)),
    cellEditor: choices ? ChoiceEditor : 'agTextCellEditor',
    cellEditorParams: choices && { choices },
  };
}
