/**
 * What a keypad holds is a text such as "12*3+4". Here is which key it takes next and what it is worth; how it looks is the
 * dialogs' business.
 */

/** After which texts a key makes no sense. Other keys always pass. */
const REFUSED: Record<string, RegExp> = {
  '0': /(^|[-+*/])0$/,
  '00': /(^|[-+*/])0$|[-+*/]$/,
  '.': /[-+*/]$|\.\d*$/,
  '+': /[-+*/.]$/,
  '-': /[-+*/.]$/,
  '*': /[-+*/]$/,
  '/': /[-+*/]$/,
};

/** Keys that begin a text as something else than themselves. */
const FIRST: Record<string, string> = { '00': '0', '.': '0.' };

const NUMBER = '(\\d+\\.?\\d*|\\.\\d+)';
const READABLE = new RegExp(`^[-+]?${NUMBER}([-+*/]${NUMBER})*$`);

/** The text after a key: the same text when the key is refused. */
export function press(expression: string, key: string): string {
  if (REFUSED[key]?.test(expression)) return expression;
  return expression ? expression + key : (FIRST[key] ?? key);
}

/** Undefined for what can't be read, and for a division by zero: neither may become a quantity. */
export function evaluate(expression: string): number | undefined {
  if (!READABLE.test(expression)) return undefined;
  const terms = expression.match(/[-+]?[^-+]+/g)!;
  const sum = terms.reduce((total, term) => total + product(term), 0);
  // 0.1+0.2 is 0.3 for the user; binary arithmetic adds something in the 17th digit.
  return Number.isFinite(sum) ? Number(sum.toPrecision(15)) : undefined;
}

/** What is confirmed: an operator at the end has nothing to work on, and nothing entered is 0. */
export const confirmed = (expression: string): number | undefined => evaluate(expression.replace(/[-+*/]$/, '') || '0');

/** All digits of a number, without an exponent: the user goes on typing behind them. */
export const digitsOf = (number: number): string => number.toLocaleString('en-US', { useGrouping: false, maximumFractionDigits: 20 });

function product(term: string): number {
  const [first, ...others] = term.match(/[*/]?[^*/]+/g)!;
  return others.reduce(
    (value, factor) => (factor[0] === '*' ? value * Number(factor.slice(1)) : value / Number(factor.slice(1))),
    Number(first),
  );
}
