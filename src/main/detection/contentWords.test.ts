/*
 * Checks that inflected forms share a stem, repeated words stay repeated and words too common to
 * tell vanish.
 */
import { expect, test } from 'vitest';
import { contentWords } from './contentWords.ts';

test.each([
  ['He that loveth, loved and loves', ['lov', 'lov', 'lov']],
  ['Blessed blessing blesses', ['bles', 'bles', 'bles']],
  ['He goeth to the cities', ['goeth', 'city']],
  ['Don’t say that unto thee!', []],
])('"%s"', (text, words) => {
  expect(contentWords(text)).toEqual(words);
});
