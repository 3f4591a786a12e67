/*
 * Checks that `clockParts` splits 21:05 local time by locale; month 5 is June, counted from zero.
 */
import { expect, test } from 'vitest';
import { clockParts } from './times.ts';

test.each([
  ['en-US', '9:05', 'PM'],
  ['en-GB', '21:05', ''],
  ['es-MX', '9:05', 'p.m.'],
])('a phone set to %s writes the time as its owner does', (locale, time, period) => {
  expect(clockParts(new Date(2026, 5, 14, 21, 5).getTime(), locale)).toEqual({ time, period });
});
