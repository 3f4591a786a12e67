import { expect, test } from 'vitest';
import { formatCountdown, shownEnd, suggestedUntil, untilHasPassed } from './countdownText.ts';

test.each([
  [200, {}, '0:01', false],
  [0, {}, '0:00', true],
  [-65_000, {}, '0:00', true],
  [3_600_000, {}, '1:00:00', false],
  [59_000, { padMinutes: true }, '00:59', false],
  [0, { overtime: true }, '+0:00', true],
  [-65_900, { overtime: true, padMinutes: true }, '+01:05', true],
])('a countdown with %d ms left (%j) reads %s', (leftMs, options, text, over) => {
  expect(formatCountdown(1_000_000 + leftMs, 1_000_000, options)).toEqual({ text, over });
});

test('a paused countdown stands still', () => {
  expect([0, 5000].map((now) => formatCountdown(shownEnd({ endsAt: 1000, pausedLeft: 90_000 }, now), now).text)).toEqual(['1:30', '1:30']);
  expect(shownEnd({ endsAt: 1000, pausedLeft: null }, 5000)).toBe(1000);
});

const at = (hour: number, minute: number, second = 0) => new Date(2026, 5, 14, hour, minute, second).getTime();

test.each([
  [at(10, 2), '10:20'],
  [at(10, 5), '10:20'],
  [at(10, 5, 1), '10:25'],
  [at(23, 50), '00:05'],
])('the next good time for a countdown (%d)', (now, time) => {
  expect(suggestedUntil(now)).toBe(time);
});

test('a time of six hours ago means tomorrow', () => {
  expect([at(8, 59), at(9, 0), at(14, 59), at(15, 0)].map((now) => untilHasPassed('09:00', now))).toEqual([false, true, true, false]);
});
