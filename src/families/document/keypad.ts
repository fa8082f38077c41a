import type { DocumentTools, Keypad } from './document-declaration';

/** What the user enters on the calculator for a line. Undefined: nothing, or a number that the line may not take. */
export async function enteredNumber<Head, Line>(
  keypad: Pick<Keypad<Head, Line>, 'kind' | 'accepts'>,
  page: DocumentTools<Head>,
  line: Line,
): Promise<number | undefined> {
  const entered = await page.navigation.openDialog<number>('CalculatorPage', { type: keypad.kind });
  if (typeof entered !== 'number') return undefined;
  return !keypad.accepts || (await keypad.accepts(page, line, entered)) ? entered : undefined;
}
