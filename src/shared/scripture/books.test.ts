import { expect, test } from 'vitest';
import { defaultVerseCount, findBook } from './books.ts';

test.each([
  ['1 Jo', '1JN'],
  ['first john', '1JN'],
  ['I John', '1JN'],
  ['1st John', '1JN'],
  ['iii jn', null],
  ['i sa', 'ISA'],
  ['jo', null],
  ['joh', 'JHN'],
  ['phi', null],
  ['phile', 'PHM'],
  ['gene', 'GEN'],
  ['tim', null],
  ['Song of Songs', 'SNG'],
  ['Rev.', 'REV'],
])('the book written "%s" is %s', (name, code) => {
  expect(findBook(name)?.code ?? null).toBe(code);
});

test.each([
  ['PSA', 119, 176],
  ['3JN', 1, 14],
  ['PSA', 151, null],
  ['JHN', 0, null],
  ['XYZ', 1, null],
])('%s %i has %s verses', (code, chapter, count) => {
  expect(defaultVerseCount(code, chapter)).toBe(count);
});
