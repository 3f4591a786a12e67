/*
 * Feeds levels to a LevelWatch at chosen times and checks what it says, at the edges of its limits
 * and of its waiting times.
 */
import { expect, test } from 'vitest';
import { LevelWatch } from './LevelWatch.ts';

/** What is said of a level that stays, by the time at which it is first said. */
function saidOf(db: number): Record<number, string> {
  const watch = new LevelWatch();
  const said: Record<number, string> = {};
  let last = '';
  for (let now = 0; now <= 5000; now += 100) {
    const state = watch.feed(db, now);
    if (state !== last) said[now] = state;
    last = state;
  }
  return said;
}

// The limits for quiet are strict and the one for clipping is not: -50 is low but not silent, -30
// is good, and -1 clips.
test.each([
  [-60, { 0: 'good', 1500: 'silent' }],
  [-50.1, { 0: 'good', 1500: 'silent' }],
  [-50, { 0: 'good', 3000: 'low' }],
  [-30, { 0: 'good' }],
  [-1.1, { 0: 'good' }],
  [-1, { 0: 'clipping' }],
])('a microphone that stays at %d dB is said to be %j', (db, said) => {
  expect(saidOf(db)).toEqual(said);
});

test('one peak that clips is told for two seconds, also when silence follows', () => {
  const watch = new LevelWatch();
  watch.feed(0, 0);
  // The quiet begins at 100, so by 2000, when the hold ends, it has lasted 1900 ms and is told at
  // once.
  expect([100, 1999, 2000].map((now) => watch.feed(-60, now))).toEqual(['clipping', 'clipping', 'silent']);
});

test('a muted microphone says so at once, and is as quiet afterwards as it was before', () => {
  const watch = new LevelWatch();
  // The muted 0 dB is not counted: the quiet still runs from 0, and 1600 ms is past the 1500
  // needed.
  expect([watch.feed(-60, 0), watch.feed(0, 1000, true), watch.feed(-60, 1600)]).toEqual(['good', 'muted', 'silent']);
});
