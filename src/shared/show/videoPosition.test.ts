/*
 * Checks where a live video stands at a given moment, for clips that end, loop, are paused or
 * moved, or have no known length.
 */
import { expect, test } from 'vitest';
import { type VideoRun, videoPosition } from './videoPosition.ts';

/**
 * Eight seconds of the file, from 12 to 20; after 9 seconds a loop is therefore 1 second into its
 * second round, at 13.
 */
const clip = { loop: false, play: { inMs: 12_000, outMs: 20_000, playMode: 'once' as const } };
const run: VideoRun = { duration: 60, startedAt: 0, transport: undefined };

test.each([
  ['plays from its first point on', clip, run, 3000, { at: 15, ended: false }],
  ['ends at its last point', clip, run, 9000, { at: 20, ended: true }],
  ['ends with the file when that is shorter', clip, { ...run, duration: 14 }, 9000, { at: 14, ended: true }],
  ['begins again', { ...clip, play: { ...clip.play, playMode: 'loop' as const } }, run, 9000, { at: 13, ended: false }],
  ['stands where it was paused', clip, { ...run, transport: { paused: true, at: 17, since: 1000 } }, 9000, { at: 17, paused: true }],
  ['goes on from where it was moved to', clip, { ...run, transport: { paused: false, at: 14, since: 1000 } }, 3000, { at: 16 }],
  ['of unknown length stays at its first point', { loop: true }, { ...run, duration: Number.NaN }, 9000, { at: 0, ended: false }],
])('a live video %s', (_what, content, known, now, position) => {
  // Compares just the fields a row names, so the rows with a transport leave `ended` open.
  expect(videoPosition(content, known, now)).toMatchObject(position);
});
