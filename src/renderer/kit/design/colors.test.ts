/*
 * Checks that colours and opacities are joined and split correctly.
 */
import { expect, test } from 'vitest';
import { hexAlpha, withAlpha } from './colors.ts';

test('a colour is stored with its opacity, and without one when nothing shines through', () => {
  // 0.5 * 255 is 127.5, rounded to 128, which is 80 in hexadecimal.
  expect([1, 0.5, 0].map((opacity) => withAlpha('#ffffff', opacity))).toEqual(['#ffffff', '#ffffff80', '#ffffff00']);
  expect(hexAlpha('#ffffff')).toEqual({ color: '#ffffff', opacity: 1 });
  expect(hexAlpha('#12345680')).toEqual({ color: '#123456', opacity: 128 / 255 });
});
