/*
 * Checks which Bible passages and books are found in lines of notes, including near misses that
 * must give nothing. The last test feeds very long lines to the patterns.
 */
import { expect, test } from 'vitest';
import { formatReference } from '../../../shared/scripture/references.ts';
import { findReferences, mentionedBooks } from './findReferences.ts';

test.each([
  ['God is with us — Isaiah 41:10, and Heb. 11:8', ['Isaiah 41:10', 'Hebrews 11:8']],
  ['Gospel of John 3:16 - 18, 21; Song of Solomon 2', ['John 3:16–18', 'John 3:21', 'Song of Solomon 2']],
  // The number of a book is no verse.
  ['Romans 8:28, 1 Peter 5:7', ['Romans 8:28', '1 Peter 5:7']],
  ['Isaiah 41:10 – 2 Timothy 1:7', ['Isaiah 41:10', '2 Timothy 1:7']],
  ['1 John 4:7–5:2 I Cor 13:4', ['1 John 4:7–5:2', '1 Corinthians 13:4']],
  // A chapter alone needs the whole name, and one that is no common word.
  ['Romans 8, Psalm 23', ['Romans 8', 'Psalm 23']],
  ['Rom 8, Mark 4, Job 3, Numbers 12', []],
  ['Mark 4:3', ['Mark 4:3']],
  ['Jn 3:16, At 10:30, John 99:1, Room 12:4, john 3:16', []],
])('"%s"', (line, expected) => {
  // Formatting each passage back shows that short names, dashes and lists of verses end in one
  // spelling.
  expect(findReferences(line).map(({ ref }) => formatReference(ref))).toEqual(expected);
});

test('a book is mentioned by its name, or by a short one with a chapter', () => {
  // "job 3" stays out because that name is a common word too, and "III Jn 4" because a short name
  // needs three letters here.
  const notes = 'In the psalms we read…\nas Paul tells the ROMANS, and in 1 pet 4 and rom 8; job 3, III Jn 4';
  expect([...mentionedBooks(notes)].sort()).toEqual(['1PE', 'PSA', 'ROM']);
});

test('no line keeps the operator waiting until this test gives up', () => {
  const worst = ['a'.repeat(100_000), 'John 3:1, '.repeat(10_000), `John${' '.repeat(100_000)}`, 'A '.repeat(50_000), '1 '.repeat(50_000)];
  // The third line has no chapter after its spaces, so there John is found by the full name alone.
  expect(worst.map((line) => mentionedBooks(line).has('JHN'))).toEqual([false, true, true, false, false]);
});
