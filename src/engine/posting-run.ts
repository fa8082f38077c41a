import type { DocumentServer, DocumentUser } from './document-kind';
import { atOnce } from './line-saver';
import { notNumbered, perhapsSaved } from './reply-table';

/** How the rows of one document are sent. */
interface Sending<Row> {
  /** Until the document has its number, a row travels alone: two would make two documents. */
  isNumbered(): boolean;
  /** False once the document is gone: the rows that are left stay behind. */
  isOpen?(): boolean;
  /** Each row waits for the reply to the one before. */
  oneByOne?: boolean;
  send(row: Row): Promise<unknown>;
  pause(): Promise<void>;
}

/** The first row alone, since its reply brings the number; the others under that number, a little apart. */
export async function sendInOrder<Row>(rows: readonly Row[], { isNumbered, isOpen, oneByOne, send, pause }: Sending<Row>): Promise<void> {
  const underWay = new Set<Promise<unknown>>();
  for (const row of rows) {
    if (underWay.size || (oneByOne && row !== rows[0])) await pause();
    if (underWay.size >= atOnce) await Promise.race(underWay);
    if (isOpen?.() === false) break;
    if (isNumbered() && !oneByOne) {
      const sent: Promise<unknown> = send(row).finally(() => underWay.delete(sent));
      underWay.add(sent);
    } else {
      await send(row);
      if (!isNumbered()) break;
    }
  }
  await Promise.all(underWay);
}

/** What a page posts, and with whom it deals. */
export interface Posting<Row> {
  path: string;
  /** The reply's field that holds the document's number. */
  number: string;
  /** The row as it is sent. Without a number it makes the document. */
  record(row: Row, number: string, isLast: boolean): object;
  /** How the user knows the row. */
  nameOf(row: Row): string;
  /** The last row tells the server that all are there: one at a time is sent, and none after one that wasn't taken. */
  endsWithLast?: boolean;
  question: string;
  done: string;
  /** Code → text. For any other code the server's own words are shown. */
  refusals: Readonly<Record<string, string>>;
  /** Asked before anything is sent. Who says no has told why. */
  mayPost(rows: readonly Row[]): Promise<boolean>;
  server: Pick<DocumentServer, 'save'>;
  user: DocumentUser;
  pause(): Promise<void>;
}

export interface Posted<Row> {
  /** The document's, for the rows that are left. Empty: they make a new one. */
  number: string;
  /** Never to be sent again: they are booked, or may be, since no reply came. All others are still to be posted. */
  spent: readonly Row[];
  /** Codes with which the server has refused rows. */
  refused: ReadonlySet<string>;
  /** Every row was taken. */
  isDone: boolean;
}

/**
 * Makes a document of rows, at one go. Number and list belong to the run, whatever its page shows meanwhile, and a second
 * run can't start before the user has read how the first one ended.
 */
export class PostingRun<Row> {
  private readonly posting: Posting<Row>;
  private isUnderWay = false;

  constructor(posting: Posting<Row>) {
    this.posting = posting;
  }

  /** Under a number that an earlier run has brought, or else as a new document. Undefined when nothing was sent. */
  async post(rows: readonly Row[], number = ''): Promise<Posted<Row> | undefined> {
    if (this.isUnderWay) return undefined;
    this.isUnderWay = true;
    try {
      return await this.run(rows, number);
    } finally {
      this.isUnderWay = false;
      this.posting.user.closeLoading();
    }
  }

  private async run(rows: readonly Row[], number: string): Promise<Posted<Row> | undefined> {
    const { user, question, done, mayPost } = this.posting;
    if (!(await user.comfirmAlert(question))) return undefined;
    user.showLoading(user.loadType.PROCESS);
    if (!(await mayPost(rows))) return undefined;

    const { refusals, ...posted } = await this.send(rows, number);
    user.closeLoading();
    await user.show([...refusals].join('<br>') || done);
    return posted;
  }

  private async send(rows: readonly Row[], number: string): Promise<Posted<Row> & { refusals: Set<string> }> {
    const { path, record, endsWithLast: oneByOne, server, pause } = this.posting;
    const spent: Row[] = [];
    const refused = new Set<string>();
    const refusals = new Set<string>();
    /** Nobody knows of these whether they are booked: they are named behind the failure. */
    const doubtful: string[] = [];
    const send = async (row: Row): Promise<void> => {
      const outcome = await server.save<Record<string, unknown>>(path, record(row, number, row === rows.at(-1)));
      const { reply, failure } = outcome;
      if (reply?.errorcode) refused.add(reply.errorcode);
      number ||= reply?.errorcode === '' ? String(reply.result?.[0]?.[this.posting.number] ?? '') : '';
      if (reply?.errorcode === '' && number) spent.push(row);
      else if (reply) refusals.add(this.refusalOf(reply));
      else if ('unsent' in outcome) refusals.add(failure!);
      else {
        spent.push(row);
        refusals.add(failure!);
        doubtful.push(this.posting.nameOf(row));
      }
    };
    const isOpen = (): boolean => !oneByOne || !refusals.size;
    await sendInOrder(rows, { isNumbered: () => number !== '', isOpen, oneByOne, send, pause });
    if (doubtful.length) refusals.add([perhapsSaved, ...doubtful].join('<br>'));
    // A document that takes nothing more may have been confirmed or deleted since its number came.
    if (refused.size && !spent.length) number = '';
    return { number, spent, refused, refusals, isDone: !refusals.size };
  }

  private refusalOf({ errorcode, errorMsg }: { errorcode: string; errorMsg: string }): string {
    return errorcode ? (this.posting.refusals[errorcode] ?? errorMsg) : notNumbered;
  }
}
