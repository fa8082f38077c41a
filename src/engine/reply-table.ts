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

/** How a request came about. A deletion has codes of its own, and for some kinds a save of the head. */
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

/** What can stand in the way of a save or of a deletion. What is said then, and what follows, stands where a family calls `repliesOf`. */
export type Obstacle =
  | 'monthClosed'
  | 'productionClosed'
  | 'targetClosed'
  | 'noNumber'
  | 'confirmed'
  | 'onHold'
  | 'closed'
  | 'posted'
  | 'processed'
  | 'gone'
  | 'lineGone';

type Codes = Readonly<Partial<Record<Obstacle, string>>>;

/** By which codes a kind's server says so. */
export interface ReplyCodes {
  /** To whatever is saved. */
  save: Codes;
  /** Where a save that changes the head has codes of its own. */
  headSave?: Codes;
  /** To a line that is made from another document. */
  sourceSave?: Codes;
  delete: Codes;
}

/**
 * What each code does to a document of the kind. `word`: what the kind is called, as "출고" in "출고번호". `locks`: the answers to
 * whatever forbids every change; the road is named for those that are told otherwise on one.
 */
export function repliesOf<Head>(
  word: string,
  { save, headSave = save, delete: deletion }: ReplyCodes,
  locks: (road: Road) => Partial<Record<Obstacle, Answer<Head>>>,
): Replies<Head> {
  const gone: Answer<Head> = { text: `다른 사용자가 해당 ${word}번호를 삭제 하였습니다.`, then: 'gone' };
  const lineGone: Answer<Head> = { text: `다른 사용자가 해당 ${word}라인을 삭제 하였습니다.`, then: 'removeLine' };
  return {
    line: byCode(save, { ...locks('line'), gone, lineGone, noNumber: { text: notNumbered, then: 'clearItem' } }),
    head: byCode(headSave, { ...locks('head'), gone }),
    barcode: byCode(save, { ...locks('barcode'), gone, noNumber: { text: notNumbered, then: 'none' } }),
    deleteCheck: byCode(deletion, { ...locks('deleteCheck'), gone }),
  };
}

/** What the server's codes mean, under each code. */
export const byCode = <Meaning>(codes: Codes = {}, meanings: Partial<Record<Obstacle, Meaning>>): Readonly<Record<string, Meaning>> =>
  Object.fromEntries(
    Object.entries(codes).flatMap(([obstacle, code]) => {
      const meaning = meanings[obstacle as Obstacle];
      return meaning === undefined ? [] : [[code, meaning]];
    }),
  );
