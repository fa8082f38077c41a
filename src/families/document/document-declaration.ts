import type { DocumentKind, DocumentLine } from '../../engine/document-kind';
import type { DeleteStep } from '../../engine/delete-flow';
import type { Answer } from '../../engine/reply-table';
import type { Keyed } from '../../engine/rows';
import type { NumberKind } from '../../services/amount-calc';
import type { CommonService } from '../../services/common-service';
import type { HelpDialogCodes, LookupRow } from '../../services/help-dialog-types';
import type { EndQtyCheckRequest } from '../../services/stock-check-service';
import type { GridColumn } from '../data-grid/grid-column';
import type { FormField, FormRow } from '../field-form/form-field';
import type { PageServices } from '../page-services';

/** What the functions of a declaration may use: head and lines as they stand, and the page's services. */
export interface HeadTools<Head> extends PageServices {
  head(): Head;
  lines(): readonly DocumentLine[];
}

export interface DocumentTools<Head> extends HeadTools<Head> {
  /** The head that lines go out with: as long as the one on the screen isn't complete, what the server has accepted. */
  lineHead(): Head;
  /** Shows the message and frames the head field at fault. */
  warn(message: string, field: keyof Head & string): void;
  /** Shows the message and goes to the line's cell at fault. */
  warnLine(message: string, line: DocumentLine, field: string): void;
}

/** What a button under the lines may do with its document. */
export interface SheetTools<Head, Line extends DocumentLine> extends DocumentTools<Head> {
  lines(): readonly Line[];
  /** Reads head and lines anew. False: in vain, or nothing can be changed any more, and the user knows why. */
  refresh(): Promise<boolean>;
  /** Tells the user what the server has answered, and does with the document what follows from it. */
  answer(answer: Answer<Head>, words?: string): void;
}

/** How the head of a document is entered. */
export interface HeadDeclaration<Head> {
  head: readonly FormRow<HeadField<Head>>[];
  /** Said when a required field of the head is empty. */
  headMissing: string;
  /** What speaks against lines under a head that is complete. */
  headWrong?(head: Head): string | undefined;
  /** What new lines take over. */
  lineDefaults?: { fields: readonly FormRow<HeadField<Head>>[]; missing: string };
}

/** One document that is entered or changed. */
export interface SheetDeclaration<Head extends object, Line extends DocumentLine, Row = unknown> extends HeadDeclaration<Head> {
  /** Of the tab behind which the document stands, if it does. */
  label?: string;
  kind: DocumentKind<Head, Line>;
  /** The head at the start: of a new document, or from the list's row. */
  open(row: Row, common: CommonService): Head;
  /** What the head takes from lines that have just been read. */
  fromLines?(lines: readonly Line[]): Partial<Head>;
  columns: readonly LineColumn<Head, Line>[];
  /** No number or pick goes into a line while the head lacks something. */
  needsWholeHead?: boolean;
  /** What the line has to get before more of it is saved. */
  needs?(line: Line): Need<Line> | undefined;
  /** Whether no line may be added or deleted, though the document is open. */
  hasFixedLines?(head: Head): boolean;
  /** A line's amounts under another tax type of the head. */
  reprice?(line: Line, head: Head): Partial<Line>;
  /** The cell that comes after the item of a new line. */
  quantity: keyof Line & string;
  /** Whether the user is led to `quantity` after every save of a line, not just after the first. */
  backToQuantity?: boolean;
  /** How ticked lines are deleted. */
  deletion(page: DocumentTools<Head>): readonly DeleteStep<Keyed<Line>>[];
  /** Said after a deletion, where the kind has its own words. */
  deleted?: string;
  /** The box for refusals, where it isn't the app's own. Those of scanned items always come in that. */
  refusals?: 'systemAlert';
  barcode: BarcodeEntry<Head, Line>;
  /** Further buttons beside the delete. They wait until every save has been answered. */
  actions?: readonly DocumentAction<Head, Line>[];
}

interface Need<Line> {
  message: string;
  field: keyof Line & string;
  /**
   * atOnce: with every pick and text that is held back for it. Numbers are saved all the same.
   * afterwards: when the user turns to another line.
   * Both: when he leaves the page.
   */
  told: 'atOnce' | 'afterwards';
}

/** The page that holds it. */
export interface DocumentDeclaration<Head extends object, Line extends DocumentLine, Row = unknown> extends SheetDeclaration<
  Head,
  Line,
  Row
> {
  title: string;
  /** What kind of document it is, where it was entered behind a tab. */
  labels?(row: Row): readonly string[];
  /** What the list takes back when the page is closed. */
  handBack?(head: Head): object;
}

/** A page with documents behind tabs. Each is whole, and lives on while another one is in front. */
export interface DocumentTabsDeclaration<Tabs = readonly DocumentTab<never, never>[]> {
  title: string;
  tabs: Tabs;
}

export interface DocumentTab<Head extends object, Line extends DocumentLine> extends SheetDeclaration<Head, Line, void> {
  label: string;
}

export interface HeadField<Head> extends FormField<Head> {
  lookup?(page: HeadTools<Head>): Promise<LookupRow | undefined>;
  /** Must be filled before the lookup opens. */
  needs?: readonly { field: keyof Head & string; message: string }[];
  /** Whether the new value may stand, and what else the head takes then; undefined: the old value stays. */
  accepts?(page: HeadTools<Head>, changed: Head): Promise<Partial<Head> | undefined>;
  /** What else in the head follows from another value. */
  follow?(head: Head): Partial<Head>;
  /** What a change does besides: the head is saved (the default), the lines are priced anew and saved, or nothing. */
  effect?: 'saveHead' | 'priceLines' | 'none';
}

export interface LineColumn<Head, Line> extends Omit<GridColumn<Line>, 'editable' | 'idle'> {
  editable?(line: Line, head: Head): boolean;
  /** Whether the cell's buttons or its keypad do anything now, where there are any. */
  usable?(line: Line, head: Head): boolean;
  /** Tells two values apart, where the shown text doesn't. */
  code?: keyof Line & string;
  /** The item itself is looked up with a complete head; all other cells need an item first. */
  isItem?: boolean;
  /** What the search button brings into the line. */
  search?(page: DocumentTools<Head>, line: Line): Promise<Partial<Line> | undefined>;
  /** Whether the line may take that. A refusal has been told. */
  accepts?(page: DocumentTools<Head>, line: Line, found: Partial<Line>): Promise<boolean>;
  clear?: Partial<Line>;
  /** What follows in the line from a value chosen or typed in the cell. */
  follow?(line: Line, head: Head): Partial<Line>;
  keypad?: Keypad<Head, Line>;
}

/** A number is never typed into its cell: a tap opens the calculator. */
export interface Keypad<Head, Line> {
  kind: NumberKind;
  /** Whether the line may take the number. A refusal has been told. */
  accepts?(page: DocumentTools<Head>, line: Line, entered: number): Promise<boolean>;
  write(line: Line, entered: number, head: Head): Partial<Line>;
  /** The cell that the user goes on to, and the one that he then wants to see. */
  next: CellOf<Line>;
  inView: CellOf<Line>;
}

/** A column, or the one that fits the line. */
export type CellOf<Line> = (keyof Line & string) | ((line: Line) => keyof Line & string);

export interface DocumentAction<Head, Line extends DocumentLine> {
  label: string;
  shown?(): boolean;
  /** It does more than to read the document: there is nothing to do for it once that is locked, or while its head lacks something. */
  changes?: boolean;
  run(page: SheetTools<Head, Line>, lines: readonly Line[]): Promise<void>;
}

export interface BarcodeEntry<Head, Line> {
  params(head: Head): HelpDialogCodes;
  /** Where the dialog must check the stock before it lets the items go. */
  stock?(head: Head): EndQtyCheckRequest;
  /** Each item waits for the reply to the one before. */
  oneByOne?: boolean;
  line(item: BarcodeItemRow, head: Head): Partial<Line>;
}

/** An item as the barcode dialogs hand it over. */
export interface BarcodeItemRow {
  ITM_CD: string;
  ITM_NM: string;
  STD: string;
  UNIT_NM: string;
  QTY: number;
  UC: number;
  VAT_INCLUDE_ST: string;
  VAT_INCLUDE_ST_NM: string;
  BARCODE_NO: string;
}
