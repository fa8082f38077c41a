/** A column as a page declares it. `Row` keeps its field names honest. */
export interface GridColumn<Row> {
  /** SEQ shows the row's position, CHK its tick box; PLUS, MINUS and DELETE are buttons. All others are fields of the row. */
  field: (keyof Row & string) | 'SEQ' | 'CHK' | 'PLUS' | 'MINUS' | 'DELETE';
  header: string;
  /** Look and format of quantities, prices and amounts. */
  type?: 'CheckBox' | 'Quantity' | 'Price' | 'Amt' | 'AmtKor';
  width?: number;
  /** Takes the room that the other columns leave. */
  grows?: boolean;
  /** Marks the header of a column that must be filled. */
  required?: boolean;
  align?: 'center' | 'right';
  /** Stays in view: at the start, or at the end. */
  pinned?: boolean | 'right';
  /** Text to show for the value; see the formatters of `GridHelper`. */
  format?: (value: unknown) => string;
  /** A search button in the cell, or a search and a clear button. */
  button?: 'search' | 'searchWithClear';
  /** Whether this row has them. Absent: every row does. */
  hasButtons?: (row: Row) => boolean;
  /** Whether the buttons do nothing in this row now. */
  idle?: (row: Row) => boolean;
  /** The cell is edited by choosing one of these; without them, by typing. */
  choices?: readonly string[];
  /** Whether the cell of this row may be edited now. Absent: never. */
  editable?: (row: Row) => boolean;
  /** Whether the cell is marked as wrong. */
  wrong?: (row: Row) => boolean;
}

/** A cell that was tapped, or whose button was. */
export interface GridCell<Row> {
  row: Row;
  field: string;
}

export interface GridEdit<Row> extends GridCell<Row> {
  value: string;
}
