/*
 * Checks the two steps that lead to what an output's button shows: problemOf turns settings and a
 * status into a problem or null, and airState weighs that against the switch, a pending toggle and
 * the time waited. The waits are passed in as numbers, so no test depends on a real clock.
 */
import { expect, test } from 'vitest';
import { OUTPUT_DEFAULTS } from '../../../shared/library/outputs.ts';
import type { OutputStatus } from '../../../shared/outputs/outputs.ts';
import { LIVE_RECOVERY } from '../../../shared/outputs/recovery.ts';
import { airState, problemOf } from './airState.ts';

/**
 * The noNdi row puts these defaults back and so relies on their enabled being false.
 */
const { ndi } = OUTPUT_DEFAULTS;
const screen = { mode: 'fullscreen', ndi } as const;
const networkOnly = { mode: 'headless', ndi: { ...ndi, enabled: true } } as const;

const feed = (sending: boolean) => ({ source: 'Foyer', sending, connections: 0, error: null });
/**
 * By default an open output on a connected display with no trouble; each case overrides only the
 * fields it is about.
 */
const status = (change: Partial<OutputStatus> = {}): OutputStatus => ({
  open: true,
  displayConnected: true,
  standIn: false,
  fps: null,
  frameMs: null,
  ndi: null,
  recovery: LIVE_RECOVERY,
  ...change,
});
/**
 * It stays open, so its row proves that a crash loop is looked at before the window is.
 */
const crashed = status({ recovery: { ...LIVE_RECOVERY, state: 'crash-loop', crashes: 4 } });

// The same closed, disconnected status gives noScreen for fullscreen but notShowing for a window.
// An undefined status is notShowing too, because displayConnected must be exactly false to blame
// the screen.
test.each([
  ['a screen with its window', screen, status(), null],
  ['a window in place of the screen', screen, status({ displayConnected: false, standIn: true }), null],
  ['a screen that was unplugged', screen, status({ open: false, displayConnected: false }), 'noScreen'],
  ['a window that did not open', { ...screen, mode: 'window' as const }, status({ open: false, displayConnected: false }), 'notShowing'],
  ['an output that nothing is known of', screen, undefined, 'notShowing'],
  ['one that stopped, its window still open', screen, crashed, 'crashed'],
  ['one for the network alone', networkOnly, status({ open: false, ndi: feed(true) }), null],
  ['the same when nothing is sent', networkOnly, status({ open: false, ndi: feed(false) }), 'ndiError'],
  ['the same while the network is off', { ...networkOnly, ndi }, status({ open: false }), 'noNdi'],
])('%s', (_what, output, known, problem) => {
  expect(problemOf(output, known)).toBe(problem);
});

// The limit itself is outside the grace: 5999 is starting, 6000 is the problem. The last two rows
// show that a pending toggle outranks both the wait and enabled.
test.each([
  [{ enabled: false, problem: 'notShowing' }, 'off'],
  [{ enabled: true, problem: null }, 'on'],
  [{ enabled: true, problem: 'noScreen', waitedMs: 5999 }, 'starting'],
  [{ enabled: true, problem: 'noScreen', waitedMs: 6000 }, 'noScreen'],
  [{ enabled: true, problem: 'noScreen', waitedMs: 6000, turning: false }, 'stopping'],
  [{ enabled: false, problem: 'notShowing', turning: true }, 'starting'],
] as const)('an output gets six seconds to show: %o is %s', (air, state) => {
  // The row is spread last, so its own turning or waitedMs replaces the default.
  expect(airState({ turning: undefined, waitedMs: 0, ...air })).toBe(state);
});
