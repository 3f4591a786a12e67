import { expect, test } from 'vitest';
import { cleanCountdown } from '../library/cleanItem.ts';
import { cleanCountdownStep, controlledCountdown } from './countdown.ts';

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

test.each([
  ['paused with 4.2 s left, keeps 5 s', 'pause', { endsAt: 14_000, pausedLeft: null }, { endsAt: 14_000, pausedLeft: 5000 }],
  ['paused when it is over, stays at 0:00', 'pause', { endsAt: 5000, pausedLeft: null }, { endsAt: 5000, pausedLeft: 0 }],
  ['resumed, ends on a whole second', 'resume', { endsAt: 7000, pausedLeft: 5000 }, { endsAt: 14_000, pausedLeft: null }],
  ['that runs, is held by the toggle', 'toggle', { endsAt: 19_000, pausedLeft: null }, { endsAt: 19_000, pausedLeft: 10_000 }],
  ['that is held, runs on by the toggle', 'toggle', { endsAt: 7000, pausedLeft: 0 }, { endsAt: 9000, pausedLeft: null }],
  ['shortened by more than is left, ends now', 'subtract', { endsAt: 39_000, pausedLeft: null }, { endsAt: 9000, pausedLeft: null }],
  ['shortened while it is held, has nothing left', 'subtract', { endsAt: 9000, pausedLeft: 30_000 }, { endsAt: 9000, pausedLeft: 0 }],
  ['lengthened while it is held, stays held', 'add', { endsAt: 9000, pausedLeft: 30_000 }, { endsAt: 9000, pausedLeft: 90_000 }],
  ['started again, has its full time', 'restart', { endsAt: 9000, pausedLeft: 3000 }, { endsAt: 309_000, pausedLeft: null }],
] as const)('a countdown %s', (_what, control, standing, then) => {
  expect(controlledCountdown(standing, control, cleanCountdown({ mode: 'for', seconds: 300 }), 60, 9800)).toEqual(then);
});
