/*
 * Checks the share of music left at the edges of its fade.
 */
import { expect, test } from 'vitest';
import { musicLeft } from './musicLeft.ts';

// Now is 0 in each case, so a fadeOutAt of -4000 is 4 s into the default 8 s: 1 - 4000 / 8000 =
// 0.5.
test.each([
  ['before zero', { fadeOutAt: 5000 }, 1],
  ['half way', { fadeOutAt: -4000 }, 0.5],
  ['with no time to fade', { fadeOutAt: 0, fadeSec: 0 }, 1],
  ['while the countdown is paused', { fadeOutAt: null }, 1],
])('the music before a service ends with its countdown: %s', (_, audio, left) => {
  expect(musicLeft(audio, 0)).toBe(left);
});
