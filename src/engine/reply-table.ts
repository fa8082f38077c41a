/**
 * What a refused or failed request does to its document. The set is closed: a kind chooses from it and adds nothing.
 *
 * - none: the text says it all
 * - reload: head and lines are read again
 * - restore: they go back to what the server last accepted: nothing has reached it since
 * - lock: the head takes these values, which lock it, and the lines are read again
 * - gone: the document no longer exists. A new one is begun where it was entered; an existing one is emptied and locked,
 *   with its lines left to be read
 * - reset: the page starts over with an empty document
 * - undoHead: the head goes back alone
 * - clearItem: the line loses its item and is new again
 * - removeLine: the line leaves the grid
 * - undo: this field of the head goes back to its last accepted value, and the line loses its item: both are chosen anew
 */
export type Consequence<Head> = Plain | { lock: Partial<Head> } | { undo: keyof Head };
type Plain = 'none' | 'reload' | 'restore' | 'gone' | 'reset' | 'undoHead' | 'clearItem' | 'removeLine';

export interface Answer<Head> {
  /** Absent: the server's own words. */
  text?: string;
  then: Consequence<Head>;
  /** Where it makes a difference that the document has no number yet. */
  unnumbered?: Consequence<Head>;
}

/** How a request came about. Codes mean something else on every road. */
export type Road = 'line' | 'head' | 'barcode' | 'deleteCheck';

/** Code → answer, for each road of a kind. */
export type Replies<Head> = Readonly<Record<Road, Readonly<Record<string, Answer<Head>>>>>;

/**
 * A code that the kind doesn't name. Nobody foresaw it, so the page goes on from what the server holds. It never starts over
 * while the document exists: an empty page would have it entered a second time.
 */
export const otherCode: Answer<never> = { then: 'reload', unnumbered: 'reset' };

/** Said where the server took something and gave it no number. */
export const notNumbered = '채번 오류 입니다.';
/** Added to a failure after which nobody knows what the server has done. */
export const perhapsSaved = '저장되었을 수 있습니다. 다시 입력하기 전에 목록에서 확인하세요.';
