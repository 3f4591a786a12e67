/*
 * Checks the rounding to quarters, across the hour and past midnight too.
 */
import { expect, test } from 'vitest';
import { soon } from './newSchedule.ts';

test.each([
  ['10:00:00', '2026-06-14 10:15'],
  ['10:07:30', '2026-06-14 10:30'],
  ['10:31:00', '2026-06-14 11:00'],
  ['23:50:00', '2026-06-15 00:15'],
])('a schedule that is begun at %s is first meant for %s', (clock, start) => {
  // Without an offset the text is read as local time, which soon also writes.
  const { date, time } = soon(new Date(`2026-06-14T${clock}`));
  expect(`${date} ${time}`).toBe(start);
});
