/*
 * Tests the pure step that works out where a video stands after the operator's change, without a
 * player, a store or a clock.
 */
import { expect, test } from 'vitest';
import { afterChange, type VideoChange } from './liveVideo.ts';

/** Plays from second 12 to its end at 60. */
const CLIP = { inS: 12, endS: 60 };

// The clip keeps each place between 12 and 60: a seek to 9 ends at 12 and one to 63 at 60. Seeking
// leaves `paused` as it was, while stopping sets it and goes back to 12.
test.each<[string, { at: number; paused?: boolean; ended?: boolean }, VideoChange, { paused: boolean; at: number }]>([
  ['a playing one is paused where it is', { at: 42 }, 'toggle', { paused: true, at: 42 }],
  ['one that has ended begins again', { at: 60, ended: true }, 'toggle', { paused: false, at: 12 }],
  ['a stopped one stands at its in point', { at: 42 }, 'stop', { paused: true, at: 12 }],
  ['a paused one stays paused when it is moved', { at: 42, paused: true }, { seek: 50 }, { paused: true, at: 50 }],
  ['none is moved before its in point', { at: 14 }, { seek: 9 }, { paused: false, at: 12 }],
  ['none is moved behind its end', { at: 58 }, { seek: 63 }, { paused: false, at: 60 }],
])('of videos, %s', (_, { at, paused = false, ended = false }, change, next) => {
  expect(afterChange({ at, paused, ended }, CLIP, change)).toEqual(next);
});

// NaN stands for the unknown end. As `NaN > 0` is false, the upper limit is skipped; `Math.min`
// with NaN would have given NaN as the place.
test('a video of unknown length can be moved anywhere behind its in point', () => {
  expect(afterChange({ at: 12, paused: false, ended: false }, { inS: 12, endS: Number.NaN }, { seek: 500 }).at).toBe(500);
});
