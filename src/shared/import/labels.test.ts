/*
 * Fixes what counts as a label line, how known names are written in one way, and which section
 * type a label gets.
 */
import { expect, test } from 'vitest';
import { canonicalLabel, parseLabelLine, sectionTypeFromLabel } from './labels.ts';

// A bare `V` or `C` may be a chord or a letter, so it needs a number, brackets or a colon. The
// last row is 46 characters long, over the limit of 40, and is refused before its words are looked
// at.
test.each([
  ['Chorus', 'Chorus'],
  ['[Verse 2]', 'Verse 2'],
  ['Verse 1:', 'Verse 1'],
  ['Refrain\u00a0:', 'Refrain'],
  ['CHORUS x2', 'Chorus'],
  ['(Chorus)', 'Chorus'],
  ['Chorus (2x)', 'Chorus'],
  ['Bridge(x 3)', 'Bridge'],
  ['[Verse 2 x2:]', 'Verse 2'],
  ['V:', 'Verse'],
  ['(C)', 'Chorus'],
  ['v2b', 'Verse 2b'],
  ['pc 2', 'Pre-Chorus 2'],
  ['pre chorus 01', 'Pre-Chorus 01'],
  ['End', 'Ending'],
  ['V', null],
  ['C', null],
  ['C x2', null],
  ['Verse one', null],
  ['Chorus of angels', null],
  ['Holy', null],
  ['()', null],
  ['', null],
  [`Verse${' '.repeat(40)}1`, null],
])('the line "%s" stands over %s', (line, label) => {
  expect(parseLabelLine(line)).toBe(label);
});

test('a name from a file is told as the program tells it, or stays', () => {
  expect(['  pre   chorus ', ' Last   verse '].map(canonicalLabel)).toEqual(['Pre-Chorus', 'Last verse']);
});

test.each([
  ['Pre-Chorus 2', 'pre-chorus'],
  ['v2', 'verse'],
  ['Refrain', 'chorus'],
  ['Ending', 'outro'],
  ['Coda', 'other'],
  ['Vamp', 'other'],
])('%s has the colour of a %s', (label, type) => {
  expect(sectionTypeFromLabel(label)).toBe(type);
});
