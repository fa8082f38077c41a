/** Several codes travel as one text, each followed by "|". */
export const listOf = (codes: readonly unknown[]): string => codes.map((code) => `${code}|`).join('');
