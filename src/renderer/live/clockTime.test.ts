/*
 * Checks that part seconds are cut off, not rounded, and that impossible places read as zero.
 */
import { expect, test } from 'vitest';
import { clockTime } from './clockTime.ts';

test.each([
  [59.9, '0:59'],
  [3725, '1:02:05'],
  [-1, '0:00'],
  [Number.NaN, '0:00'],
])('%d seconds into a film it says %s', (at, text) => {
  expect(clockTime(at)).toBe(text);
});
