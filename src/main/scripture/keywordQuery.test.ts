/*
 * Checks the query made from typed text: each word or phrase in quotes, a star after a last word
 * still being typed, and null without any word.
 */
import { expect, test } from 'vitest';
import { keywordQuery } from './keywordQuery.ts';

test.each([
  ['Love one another', '"love" "one" "another"*'],
  ['love one ', '"love" "one"'],
  ["don't", '"don t"*'],
  ['"for god so" loved', '"for god so" "loved"*'],
  ['loved "for god so"', '"loved" "for god so"'],
  ['"for god s', '"for god s"*'],
  ['Ọlọ́run', '"ọlọ́run"*'],
  ['NEAR(a* ^b) - "', '"near a" "b"*'],
  [' -- "" \u0301', null],
])('typed %s', (typed, query) => {
  expect(keywordQuery(typed)).toBe(query);
});
