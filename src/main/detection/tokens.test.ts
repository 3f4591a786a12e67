/*
 * Pins down how a transcript becomes words, numbers and marks, above all which number words are
 * joined into one value.
 */
import { expect, test } from 'vitest';
import { saysNumbers, tokenize } from './tokens.ts';

test.each([
  ['twenty-eight', 28],
  ['twenty eight', 28],
  ['28', 28],
  ['twenty - eight', 20, '-', 8],
  ['one hundred and nineteen', 119],
  ['one hundred and more', 100, 'and', 'more'],
  ['nineteen hundred', 19, 'hundred'],
  ['two million', 2000],
  ['3 hundred', 3, 'hundred'],
  ['God’s 16th—let us', 'god’s', '16th', '-', 'let', 'us'],
])('"%s"', (text, ...tokens) => {
  // Each token shrinks to its value, lower-case word or mark, so a row above lists plain results.
  expect(tokenize(text).map((token) => (token.kind === 'num' ? token.value : token.kind === 'word' ? token.w : token.p))).toEqual(tokens);
});

test('numbers are heard in words and digits alike', () => {
  // An ordinal such as "16th" is a word, not a number.
  expect(['verse sixteen', 'verse 16', 'the 16th verse'].map(saysNumbers)).toEqual([true, true, false]);
});
