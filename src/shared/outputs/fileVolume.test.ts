/*
 * Checks the volume of a file along its fades.
 */
import { expect, test } from 'vitest';
import { cleanMediaSettings } from '../library/media.ts';
import { fileVolume } from './fileVolume.ts';

/**
 * At second 11 half of the fade-in is done, 0.5 × 0.8 = 0.4; at 39 a quarter of the fade-out is
 * left.
 */
const settings = cleanMediaSettings({ volume: 0.8, inMs: 10_000, outMs: 40_000, fadeInMs: 2000, fadeOutMs: 4000 });

test.each([
  [10, 0],
  [11, 0.4],
  [20, 0.8],
  [39, 0.2],
  [41, 0],
])('a sound file fades in at its in point and out at its end: at second %d it has the volume %d', (at, volume) => {
  expect(fileVolume(settings, { at, duration: 60 })).toBeCloseTo(volume);
});
