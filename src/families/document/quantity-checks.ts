import type { DocumentLine, DocumentServer } from '../../engine/document-kind';
import { exact, numberOf } from '../../services/amount-calc';
import { EnvSettings } from '../../services/env-settings';
import type { Keypad } from './document-declaration';
import { tooLate } from './entries';

/** Quantities that other documents have taken from a line, or left for it, as the server's check gives them. */
export interface QuantityCheck {
  path: string;
  /** The first rule that holds refuses the quantity with its message. */
  rules: readonly QuantityRule[];
}

export type QuantityRule = readonly [refuses: (stored: StoredQuantities, entered: number) => boolean, message: string];

export interface StoredQuantities {
  /** The quantity under this name; what is missing counts as 0. */
  quantity(field: string): number;
  text(field: string): string;
}

/** What later documents have taken can't be taken back from them. */
export const notBelow = (field: string, message: string): QuantityRule => [
  ({ quantity }, entered) => quantity(field) > 0 && entered < quantity(field),
  message,
];

interface SourceRule {
  /** Holds the source's number. */
  source: string;
  /** What is left of it. */
  left: string;
  /** How much the line has taken. */
  taken: string;
  message: string;
  applies?(stored: StoredQuantities): boolean;
}

/** A saved line may grow by what the document that it was made from has left. The names are those of the check's reply. */
export const beyondSource = ({ source, left, taken, message, applies }: SourceRule): QuantityRule => [
  (stored, entered) =>
    stored.text(source) !== '' && (applies?.(stored) ?? true) && stored.quantity(left) < exact(entered - stored.quantity(taken)),
  message,
];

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

/** Whether the line may take the entered quantity. A refusal has been told. Undefined: the server knows nothing of the line. */
async function quantityAllowed(
  check: QuantityCheck,
  entered: number,
  params: object,
  server: DocumentServer,
  tell: (message: string) => unknown,
): Promise<boolean | undefined> {
  const { reply, failure } = await server.checkStatus<Record<string, unknown>>(check.path, params);
  const row = reply?.result?.[0];
  if (!reply || (reply.errorcode && !row)) {
    tell(failure ?? reply!.errorMsg);
    return false;
  }
  if (!row) return undefined;

  const stored = { quantity: (field: string) => numberOf(row[field]), text: (field: string) => String(row[field] ?? '') };
  const refusal = check.rules.find(([refuses]) => refuses(stored, entered));
  if (refusal) tell(refusal[1]);
  return !refusal;
}
