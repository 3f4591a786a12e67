/** How a numbered paragraph begins: `3.`, `c)`, `(iii)`. */
export function numberLabel(scheme: string, n: number): string {
  // Both groups are optional, so an unknown scheme still matches, as an empty string, and falls
  // back to `3.`; `romanLcParenBoth` with 3 gives `(iii)`.
  const [, digits = 'arabic', marks = 'Period'] =
    /^(arabic|alphaLc|alphaUc|romanLc|romanUc)?(Period|ParenR|ParenBoth|Plain)?/.exec(scheme) ?? [];
  const label = digits.startsWith('alpha') ? letters(n) : digits.startsWith('roman') ? roman(n) : String(n);
  const written = digits.endsWith('Uc') ? label.toUpperCase() : label;
  switch (marks) {
    case 'ParenR':
      return `${written})`;
    case 'ParenBoth':
      return `(${written})`;
    case 'Plain':
      return written;
    default:
      return `${written}.`;
  }
}

/** a, b, … z, aa, ab, … */
function letters(n: number): string {
  // There is no zero digit, hence the `n - 1`: 28 gives `letters(1)`, which is `a`, and then `b`
  // for 27 % 26 = 1, so `ab`.
  return n < 1 ? '' : letters(Math.floor((n - 1) / 26)) + String.fromCharCode(97 + ((n - 1) % 26));
}

/**
 * Must run from high to low with pairs such as `iv` in their place: 14 takes `x`, then `iv` from
 * the 4 left.
 */
const NUMERALS: readonly (readonly [string, number])[] = [
  ['m', 1000],
  ['cm', 900],
  ['d', 500],
  ['cd', 400],
  ['c', 100],
  ['xc', 90],
  ['l', 50],
  ['xl', 40],
  ['x', 10],
  ['ix', 9],
  ['v', 5],
  ['iv', 4],
  ['i', 1],
];

function roman(n: number): string {
  let [text, left] = ['', n];
  for (const [numeral, value] of NUMERALS) {
    text += numeral.repeat(Math.floor(left / value));
    left %= value;
  }
  return text;
}
