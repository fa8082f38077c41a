import type { Outcome, Reply } from '../services/reply';
import type { Replies } from './reply-table';

/** A number as lines hold it: typed, computed to a text with fixed decimals, or empty. */
export type Numeric = number | string | null;

/** What the lines of every kind have in common. New lines lack what nothing has set yet. */
export interface DocumentLine {
  ITM_LINE_NO?: string | number | null;
  ITM_CD: string;
  ITM_NM: string;
}

/** What the engine must know of a kind of document. Everything that varies from kind to kind is a value or a small function here. */
export interface DocumentKind<Head extends object, Line extends DocumentLine> {
  /** Where the document's number stands: in the head, and in lines, requests and replies. */
  number: { head: keyof Head & string; field: keyof Line & string };
  /** What the first accepted save makes of the head, besides the number. */
  numbered: Partial<Head>;
  paths: { save: string; select: string; deleteCheck: string; delete: string };
  emptyHead: Head;
  /** The head as every line carries it to the server. */
  headCopy(head: Head): Partial<Line>;
  /** The head as a line brings it back, its state included. `head` is the one so far: not every line brings names. */
  headOf(line: Line, head: Head): Partial<Head>;
  newLine(): Line;
  /** Whether the document may no longer be changed. */
  locked(head: Head): boolean;
  /** Whether one that may be changed also takes further lines. Absent: it does. */
  takesLines?(head: Head): boolean;
  /** Whether the head can go to the server: what a save of the head alone needs. */
  headComplete(head: Head): boolean;
  /** Whether the line can go to the server. Until then it is only on the screen. Scanned ones go as they come. */
  lineComplete(line: Line): boolean;
  replies: Replies<Head>;
}

/** The server as the engine sees it. */
export interface DocumentServer {
  save<Row>(path: string, record: object): Promise<Outcome<Reply<Row>>>;
  checkStatus<Row>(path: string, params: object): Promise<Outcome<Reply<Row>>>;
  /** Rows of a list; undefined when the server couldn't be asked, which the user has been told. */
  find<Row>(path: string, params: object): Promise<Row[] | undefined>;
}

/** The user as the engine sees him. */
export interface DocumentUser {
  readonly loadType: { readonly SELECT: string; readonly PROCESS: string };
  show(message: string): Promise<void>;
  comfirmAlert(message: string): Promise<boolean>;
  showLoading(message?: string): void;
  closeLoading(): void;
}
