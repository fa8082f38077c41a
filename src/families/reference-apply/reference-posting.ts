import { PostingRun } from '../../engine/posting-run';
import type { StockDirection, StockRow } from '../../services/stock-check-service';
import type { HeadTools } from '../document/document-declaration';
import type { StockHead } from '../stock/stock-head';

/** How lines of other documents become a document of one kind. */
export interface ReferencePosting<Head, Line> {
  /** What happens to the goods, as the button and all messages have it: 출고, 입고. */
  act: string;
  path: string;
  /** The field of the new document's number. */
  number: string;
  /** The field of the lines that is weighed against the stock. */
  quantity: keyof Line & string;
  direction: StockDirection;
  /** The line as it is sent; the first one makes the document. */
  record(line: Line, head: Head, isFirst: boolean): object;
  /** Code → text. */
  refusals: Readonly<Record<string, string>>;
}

export const postingRun = <Head extends StockHead, Line extends StockRow & { ITM_NM: string }>(
  { act, number, quantity, direction, record, ...posting }: ReferencePosting<Head, Line>,
  page: HeadTools<Head>,
): PostingRun<Line> =>
  new PostingRun<Line>({
    ...posting,
    number,
    record: (line, given) => ({ ...record(line, page.head(), !given), ...(given && { [number]: given }) }),
    nameOf: ({ ITM_NM }) => ITM_NM,
    question: `${act}처리하시겠습니까?`,
    done: `${act}처리되었습니다.`,
    mayPost: async (lines) => {
      const { bizInfo, storageInfo } = page.head();
      const place = { BIZ_CD: bizInfo.cd, STORAGE_CD: storageInfo.cd, STORAGE_NM: storageInfo.nm };
      const request = { ...place, QTY_COL: quantity, IN_OUT: direction };
      return (await page.endQtyHelper.checkSingleStorageMultiDetailEndQty(lines, request)).result === 'enough';
    },
    server: page.dbhelper,
    user: page.messageBox,
    pause: () => page.common.delay(),
  });
