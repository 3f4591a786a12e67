/*
 * Tests how text is split into pages at blank lines, and when a chord chart has the same words on
 * the same pages.
 */
import { expect, test } from 'vitest';
import { chordsFit, splitPages } from './songPages.ts';

test.each([
  ['a\n \t\n\nb ', ['a', 'b']],
  ['\n\n', []],
  [' \t\nfirst  \r\nsecond\r\rthird', ['first\nsecond', 'third']],
  ['a\n \n \n b', ['a', ' b']],
])('%j is shown as the pages %j', (text, pages) => {
  expect(splitPages(text)).toEqual(pages);
});

// Capitals and wide spaces do not count, but pages do: the third chart has three against two.
test.each([
  ['[G]Amazing [D/F#] grace\n\n[Em]How sweet', true],
  ['AMAZING\ngrace\n\nhow  sweet [G]', true],
  ['[G]Amazing grace\n\n\n[Em]How\n\nsweet', false],
  ['[G]Amazing love\n\nHow sweet', false],
])('the chart %j can stand for the words: %s', (chords, fits) => {
  expect(chordsFit(chords, 'Amazing grace\n\nHow sweet')).toBe(fits);
});
