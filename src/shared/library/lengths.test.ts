/*
 * Seconds are rounded before they are split, so 59.6 gives "1:00".
 */
import { expect, test } from 'vitest';
import { formatSeconds } from './lengths.ts';

test.each([
  [300, '5:00'],
  [3725, '1:02:05'],
  [59.6, '1:00'],
  [-3, '0:00'],
])('%i s are written %s', (seconds, written) => {
  expect(formatSeconds(seconds)).toBe(written);
});
