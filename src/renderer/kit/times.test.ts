/*
 * Checks how lengths, clocks, dates and weekdays are written, in more than one language where that
 * matters.
 */
import { expect, test, vi } from 'vitest';
import { appTranslator } from '../../i18n/appTranslator.ts';
import { clockOf, duration, formatDuration, seconds, secondsText, weekdayNames, when } from './times.ts';

const MINUTE = 60_000;

// A running clock rounds down: one millisecond before the hour is 3599 whole seconds, so 59:59.
// Lengths are rounded instead, so 59.6 seconds make 1:00.
test.each([
  ['a field for seconds that has none is empty', seconds(null), ''],
  ['a field for seconds takes back what it shows', seconds(2500), '2.5'],
  ['a text has the comma of its language', secondsText(2500, appTranslator('fr')), '2,5'],
  ['an unknown length says nothing', formatDuration(null), ''],
  ['a length has no hours', formatDuration(75 * MINUTE + 3000), '75:03'],
  ['almost a minute is a minute', formatDuration(59_600), '1:00'],
  ['the same in seconds', duration(59.6), '1:00'],
  ['a clock that has not begun stands at zero', clockOf(-5000), '00:00'],
  ['a clock shows minutes', clockOf(60 * MINUTE - 1), '59:59'],
  ['and hours', clockOf(62 * MINUTE + 9000), '1:02:09'],
])('%s', (_, text, wanted) => {
  expect(text).toBe(wanted);
});

test('a notification of today has its time, one of last night its date', () => {
  // The clock is held still because when() compares with the present day; months count from 0, so
  // 5 is June.
  vi.useFakeTimers({ now: new Date(2026, 5, 14, 9, 5) });
  // Last night is only nine and a quarter hours ago: the calendar day decides, not the time that
  // has passed.
  const [today, lastNight] = [Date.now(), new Date(2026, 5, 13, 23, 50).getTime()];
  expect([when(today, 'en', '12h'), when(today, 'en', '24h'), when(lastNight, 'en', '12h')]).toEqual(['9:05 AM', '09:05', 'Jun 13']);
  vi.useRealTimers();
});

test('the week of a schedule begins on Sunday, wherever the computer is', () => {
  // The order matters as much as the names, because the days of a schedule are looked up by their
  // index.
  expect(weekdayNames(appTranslator('en')).join(' ')).toBe('Sun Mon Tue Wed Thu Fri Sat');
});
