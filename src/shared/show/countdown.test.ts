import { expect, test } from 'vitest';
import { cleanCountdownStep } from './countdown.ts';

test.each([
  [89.6, 90],
  [100_000, 21_600],
  [0.4, 60],
  ['90', 60],
  [undefined, 60],
  [Number.POSITIVE_INFINITY, 60],
])('a countdown asked to move by %j moves by %d s', (asked, moved) => {
  expect(cleanCountdownStep(asked)).toBe(moved);
});
