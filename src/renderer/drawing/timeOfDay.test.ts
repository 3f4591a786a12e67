/*
 * Checks both clock formats around midnight, morning, noon and evening.
 */
import { expect, test } from 'vitest';
import { timeOfDay } from './timeOfDay.ts';

test.each([
  [0, 5, '12:05 AM', '00:05'],
  [9, 30, '9:30 AM', '09:30'],
  [12, 5, '12:05 PM', '12:05'],
  [19, 0, '7:00 PM', '19:00'],
])('at %i:%i the clock says %s or %s', (hours, minutes, twelve, twentyFour) => {
  // Built in local time, as the formatter reads it, so the zone doesn't matter.
  const time = new Date(2026, 5, 14, hours, minutes).getTime();
  expect([timeOfDay(time, '12h', 'en'), timeOfDay(time, '24h', 'en')]).toEqual([twelve, twentyFour]);
});
