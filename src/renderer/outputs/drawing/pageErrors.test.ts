/*
 * Checks with a hand-set clock that repeated errors are held back, and that values of several
 * kinds become text.
 */
import { expect, test } from 'vitest';
import { describeError, onceAMinute } from './pageErrors.ts';

test('an error that comes with every frame is written once a minute', () => {
  const lines: string[] = [];
  let now = 0;
  const log = onceAMinute(
    (line) => lines.push(line),
    () => now,
  );
  // Written at 0 and again at 60,000, when a full minute has passed.
  for (now = 0; now <= 61_000; now += 1000) log('The slide layer failed');
  expect(lines).toHaveLength(2);
  log('Another');
  expect(lines).toHaveLength(3);
});

test('whatever was thrown has a text', () => {
  const circle: { self?: object } = {};
  // JSON.stringify throws on a circle, so the plain String form is expected.
  circle.self = circle;
  expect(describeError({ code: 7 })).toBe('{"code":7}');
  expect(describeError(circle)).toBe('[object Object]');
  expect(describeError(null)).toBe('null');
  expect(describeError(new Error('No disk'))).toContain('No disk');
});
