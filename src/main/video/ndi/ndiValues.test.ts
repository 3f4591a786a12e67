/*
 * Pins how a frame rate becomes a fraction and how a version is cut out of a longer text.
 */
import { expect, test } from 'vitest';
import { frameRate, shortVersion } from './ndiValues.ts';

// 29.97 × 1.001 is 29.99997, near enough to 30 for the 1001 form; 30.01 gives 30.04 and stays in
// thousandths.
test.each([
  [30, 30_000, 1000],
  [25, 25_000, 1000],
  [30.01, 30_010, 1000],
  [29.97, 30_000, 1001],
  [59.94, 60_000, 1001],
  [23.976, 24_000, 1001],
  [14.985, 15_000, 1001],
  [119.88, 120_000, 1001],
])('%d frames a second are %d/%d', (fps, n, d) => {
  expect(frameRate(fps)).toEqual({ n, d });
});

test.each([0, -30, Number.POSITIVE_INFINITY, Number.NaN])('%d is no rate', (fps) => {
  expect(() => frameRate(fps)).toThrow(`An NDI frame rate must be a positive number, not ${fps}.`);
});

test('a version is the dotted number at the end', () => {
  expect(shortVersion('NDI SDK LINUX 10:12:31 May 7 2026 6.1.1 ')).toBe('6.1.1');
  expect(shortVersion('NDI 6')).toBe('NDI 6');
});
