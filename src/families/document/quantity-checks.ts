import type { DocumentLine } from '../../engine/document-kind';
import { type QuantityCheck, type QuantityRule, type StoredQuantities, quantityAllowed } from '../../engine/quantity-check';
import { exact } from '../../services/amount-calc';
import { EnvSettings } from '../../services/env-settings';
import type { Keypad } from './document-declaration';
import { tooLate } from './entries';

/**
 * Where the company wants it, the server is asked whether a saved line may take another quantity. Of a line that somebody else has
 * deleted it knows nothing: that is left to the save. `refuse`: where not as the page does.
 */
export const storedQuantityAllows =
  <Head>(
    check: QuantityCheck,
    documentKey: (head: Head) => object,
    refuse?: (message: string) => void,
  ): NonNullable<Keypad<Head, DocumentLine>['accepts']> =>
  async (page, line, entered) => {
    if (!line.ITM_LINE_NO || EnvSettings.QTY_RED_CHECK_YN !== '1') return true;
    const params = { ...documentKey(page.head()), ITM_LINE_NO: line.ITM_LINE_NO };
    const isAllowed = await quantityAllowed(check, entered, params, page.dbhelper, refuse ?? ((message) => page.refuse(message)));
    return isAllowed ?? true;
  };

/**
 * A saved line may grow by what its source document has left. The check gives the source's number, what is left of it, and under
 * `quantity` how much the line has taken.
 */
export const beyondSource =
  (quantity: string) =>
  (source: string, left: string, message: string, applies: (stored: StoredQuantities) => boolean = () => true): QuantityRule => [
    (stored, entered) =>
      applies(stored) && stored.text(source) !== '' && stored.quantity(left) < exact(entered - stored.quantity(quantity)),
    message,
  ];

/** What is left of a line that other documents take from. */
export interface Remainder<Line> {
  path: string;
  key(line: Line): object;
  left(stored: StoredQuantities): number;
  message: string;
}

/** The same for a line that is taken from another document: no more than is left of it there. */
export const remainderAllows = <Line>({ path, key, left, message }: Remainder<Line>): NonNullable<Keypad<unknown, Line>['accepts']> => {
  const check: QuantityCheck = { path, rules: [[(stored, entered) => exact(left(stored) - entered) < 0, message]] };
  return async (page, line, entered) => {
    if (EnvSettings.QTY_RED_CHECK_YN !== '1') return true;
    const isAllowed = await quantityAllowed(check, entered, key(line), page.dbhelper, (refusal) => page.refuse(refusal));
    if (isAllowed === undefined) page.refuse(tooLate);
    return isAllowed ?? false;
  };
};
