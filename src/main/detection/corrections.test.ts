/*
 * Checks that a correction cue counts only at the start, after any fillers and pauses.
 */
import { expect, test } from 'vitest';
import { startsWithCorrection } from './corrections.ts';

test.each([
  ['Uh, sorry, 17', true],
  ['No. I mean seventeen', true],
  ['oops', false],
  ['I am sorry', false],
])('"%s" takes back what was said before: %s', (text, expected) => {
  expect(startsWithCorrection(text)).toBe(expected);
});
