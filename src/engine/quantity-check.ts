import { numberOf } from '../services/amount-calc';
import type { DocumentServer } from './document-kind';

/** Quantities that other documents have taken from a line, or left for it, as the server's check gives them. */
export interface QuantityCheck {
  path: string;
  /** The first rule that holds refuses the quantity with its message. */
  rules: readonly QuantityRule[];
}

export type QuantityRule = readonly [refuses: (stored: StoredQuantities, entered: number) => boolean, message: string];

/** What later documents have taken can't be taken back from them. */
export const takenBy = (field: string, message: string): QuantityRule => [
  ({ quantity }, entered) => quantity(field) > 0 && entered < quantity(field),
  message,
];

export interface StoredQuantities {
  /** The quantity under this name; what is missing counts as 0. */
  quantity(field: string): number;
  text(field: string): string;
}

/** Whether the line may take the entered quantity. A refusal has been told. Undefined: the server knows nothing of the line. */
export async function quantityAllowed(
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
