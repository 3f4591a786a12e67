/*
 * Checks that newWidget fills a gap before it counts further.
 */
import { expect, test } from 'vitest';
import { newWidget } from './widgets.ts';

test('a clock that is added takes the first number that is free', () => {
  expect(newWidget('clock', new Set(['clock1', 'clock3'])).id).toBe('clock2');
});
