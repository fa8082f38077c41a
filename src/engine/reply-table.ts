/** Said when the server accepts a new document and names no number. */
export const notNumbered = '채번 오류 입니다.';
/** Said with a failure after which nobody knows whether the server has booked what was sent. */
export const perhapsSaved = '저장되었을 수 있습니다. 다시 입력하기 전에 목록에서 확인하세요.';

/**
 * What a refused or failed save does to its document. The set is closed: a kind chooses from it and adds nothing.
 *
 * - none: the text says it all
 * - reload: the lines are read again
 * - lock: the head takes these values, which lock it, and the lines are read again
 * - reset: the page starts over with an empty document
 * - restore: the head goes back to what the server last accepted, and the lines are read again
 * - undoHead: the head goes back alone
 * - emptyAndLock: the head is emptied; the lines stay to be read, nothing can be changed
 * - clearItem: the line loses its item and is new again
 * - removeLine: the line leaves the grid
 * - defaults: the head takes its defaults again, and the line loses its item
 */
export type Consequence<Head> =
  | 'none' | 'reload' | 'reset' | 'restore' | 'undoHead' | 'emptyAndLock' | 'clearItem' | 'removeLine' | 'defaults'
  | { lock: Partial<Head> };

export interface Answer<Head> {
  /** Absent: the server's own words. */
  text?: string;
  then: Consequence<Head>;
  /** Where it makes a difference that the document has no number yet. */
  unnumbered?: Consequence<Head>;
}

/** Code → answer, for one road of one kind. Codes mean something else on every road, so each table is complete in itself. */
export interface ReplyTable<Head> {
  codes: Readonly<Record<string, Answer<Head>>>;
  /** Any code that the table doesn't name. */
  other: Answer<Head>;
  /** The request failed on its way. */
  failed: Answer<Head>;
}
