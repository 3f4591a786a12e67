/*
 * Feeds VideoWatch made-up pulses on a made-up clock and checks when its answer changes from ok to
 * slow or stuck.
 */
import { expect, test } from 'vitest';
import { type VideoPulse, VideoWatch } from './VideoWatch.ts';

/** Looks twice a second for as long as nothing but the time changes. */
function stateAfter(seconds: number, pulse: Partial<VideoPulse>): string {
  const watch = new VideoWatch(0);
  let state = '';
  for (let now = 0; now <= seconds * 1000; now += 500) {
    // The place stays at 7 while pictures seem to keep coming. The pulse is spread last, so it
    // overrides these values.
    state = watch.check({ now, mediaTime: 7, lastFrameAt: now, playing: true, seeking: false, failed: false, ...pulse });
  }
  return state;
}

// Patience is the last second that is still ok, stuck the first that is not, one look later. The
// -1 skips the first check, because a failure counts at once.
test.each([
  ['stands still', {}, 3, 3.5],
  ['seeks', { playing: false, seeking: true }, 4, 4.5],
  ['has failed', { failed: true }, -1, 0],
] as const)('a video that %s is started again, but not at once', (_, pulse, patience, stuck) => {
  if (patience > 0) expect(stateAfter(patience, pulse)).toBe('ok');
  expect(stateAfter(stuck, pulse)).toBe('stuck');
});

test('a video that moves on without pictures is left playing for a while; a paused one is never stuck', () => {
  const watch = new VideoWatch(0);
  const look = (now: number) => watch.check({ now, mediaTime: now / 1000, lastFrameAt: 0, playing: true, seeking: false, failed: false });
  // One watch takes all four looks in order, so each answer may build on the earlier ones.
  expect([1000, 2000, 15_000, 15_500].map(look)).toEqual(['ok', 'slow', 'slow', 'stuck']);
  expect(stateAfter(60, { playing: false, lastFrameAt: 0 })).toBe('ok');
});
