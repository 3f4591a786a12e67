/*
 * Checks where a clip resumes for a page that opens partway through it.
 */
import { expect, test } from 'vitest';
import { mediaResumeAt } from './resume.ts';

// Without an out point or a known length the span is infinite, so looping adds all 25 s to 10.
test.each([
  ['loop', 20, 25, 60, { at: 15, ended: false }],
  ['once', 20, 25, 60, { at: 20, ended: true }],
  ['once', 20, 4, 60, { at: 14, ended: false }],
  ['loop', null, 25, Number.NaN, { at: 35, ended: false }],
  ['loop', null, 55, 60, { at: 15, ended: false }],
  ['loop', 10, 25, 60, null],
  ['loop', 20, 0.3, 60, null],
  ['loop', 20, Number.NaN, 60, null],
] as const)('a clip (%s, from 10 s to %s) that began %d s ago', (mode, outS, elapsedS, durationS, resumed) => {
  expect(mediaResumeAt({ inS: 10, outS, mode }, elapsedS, durationS)).toEqual(resumed);
});
