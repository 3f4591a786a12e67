/*
 * Checks that start times add up from the lengths of the items before.
 */
import { expect, test } from 'vitest';
import { itemTimes } from './serviceTimes.ts';

// Seconds are summed before rounding down: three items of 90 s make 270 s, so the fourth starts at
// 10:04.
test.each([
  ['9:05', [600, 300, null], ['09:05', '09:15', '09:20']],
  ['10:00', [90, 90, 90, null], ['10:00', '10:01', '10:03', '10:04']],
  ['23:50', [1200, null], ['23:50', '00:10']],
  [null, [600, 300], [null, null]],
])('a service at %s with items of %j s', (startsAt, lengths, times) => {
  expect(
    itemTimes(
      startsAt,
      lengths.map((durationSec) => ({ durationSec })),
    ),
  ).toEqual(times);
});
