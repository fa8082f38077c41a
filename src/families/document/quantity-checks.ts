import type { DocumentLine, DocumentServer } from '../../engine/document-kind';
import { tooLate } from '../../engine/entries';
import { exact, numberOf } from '../../services/amount-calc';
import { EnvSettings } from '../../services/env-settings';
import type { Keypad } from './document-declaration';

/** What the server's check tells of a line decides whether the line may take another quantity. */
export interface QuantityCheck {
  path: string;
  /** The words for why not. */
  refusal(row: Record<string, unknown>, entered: number): string | undefined;
}

/** The reply as rules read it: numbers of documents are texts, and all else are quantities. What is missing is empty, or 0. */
type Told<Field extends string> = { readonly [Name in Field]: Name extends `${string}_NO` ? string : number };

export type QuantityRule<Reply> = readonly [refuses: (told: Reply, entered: number) => boolean, message: string];

interface DeclaredCheck<Field extends string> {
  path: string;
  /** All that the company's server answers. Rules can read nothing else: it would count as 0, and refuse everything. */
  reply: readonly Field[];
  /** The first rule that holds refuses the quantity with its message. */
  rules: readonly QuantityRule<Told<NoInfer<Field>>>[];
}

export const quantityCheck = <Field extends string>({ path, reply, rules }: DeclaredCheck<Field>): QuantityCheck => ({
  path,
  refusal: (row, entered) => {
    const told = Object.fromEntries(
      reply.map((name) => [name, name.endsWith('_NO') ? String(row[name] ?? '') : numberOf(row[name])]),
    ) as Told<Field>;
    return rules.find(([refuses]) => refuses(told, entered))?.[1];
  },
});

/** What later documents have taken can't be taken back from them. */
export const notBelow = <Field extends string>(taken: Field, message: string): QuantityRule<Record<Field, number>> => [
  (told, entered) => told[taken] > 0 && entered < told[taken],
  message,
];

interface SourceRule<Source extends string, Quantity extends string> {
  /** Holds the source's number. */
  source: Source;
  /** Another source, which counts instead where the line has one. */
  unless?: Source;
  /** What is left of it. */
  left: Quantity;
  /** How much the line has taken. */
  taken: Quantity;
  message: string;
  /** Absent: in every company. */
  applies?(): boolean;
}

/** A saved line may grow by what the document that it was made from has left. */
export const beyondSource = <Source extends string, Quantity extends string>({
  source,
  unless,
  left,
  taken,
  message,
  applies,
}: SourceRule<Source, Quantity>): QuantityRule<Record<NoInfer<Source>, string> & Record<NoInfer<Quantity>, number>> => [
  (told, entered) => {
    const isBound = told[source] !== '' && !(unless && told[unless]) && (applies?.() ?? true);
    return isBound && told[left] < exact(entered - told[taken]);
  },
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
  /** The quantities of the reply: the first, less the others. */
  left: readonly [string, ...string[]];
  message: string;
}

/** Where the company wants it, the server is asked how much is left of a line of another document: no more than that is taken from it. */
export const remainderAllows = <Line>({ path, key, left, message }: Remainder<Line>): NonNullable<Keypad<unknown, Line>['accepts']> => {
  const [whole, ...taken] = left;
  const check = quantityCheck({
    path,
    reply: left,
    rules: [[(told, entered) => exact(taken.reduce((rest, name) => rest - told[name], told[whole]) - entered) < 0, message]],
  });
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

  const refusal = check.refusal(row, entered);
  if (refusal) tell(refusal);
  return !refusal;
}
