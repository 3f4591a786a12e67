/*
 * Plays both page and clock against a RendererGuard and checks when it keeps, ends, loads and
 * shows the page. The callbacks write each act with its time into done, while an interval of 250
 * ms beats as long as pageBeats is true and then ticks. Nothing here ends by itself: a test must
 * call gone to report a crash or to answer a kill.
 */
import { beforeEach, expect, test } from 'vitest';
import { TestClock } from '../../../test/TestClock.ts';
import { RendererGuard } from './RendererGuard.ts';

let clock: TestClock;
let guard: RendererGuard;
/** What the guard did with the page, each with its time. */
let done: string[];
let lines: string[];
let pageBeats: boolean;

beforeEach(() => {
  clock = new TestClock();
  done = [];
  lines = [];
  pageBeats = true;
  const does = (what: string) => () => void done.push(`${what} ${clock.now()}`);
  const say = (line: string) => void lines.push(line);
  guard = new RendererGuard('Output "Hall"', {
    ...{ clock, log: { info: say, warn: say, error: say }, changed() {} },
    ...{ snapshot: does('keeps'), kill: does('ends'), reload: does('loads'), release: does('shows') },
  });
  clock.every(250, () => {
    if (pageBeats) guard.beat();
    guard.tick(false);
  });
});

/** The page has drawn and been well for this long. */
function live(ms = 1000): void {
  guard.ready();
  clock.pass(ms);
}

test('a page that stands still is held after a second, ended, and live again when it has drawn', () => {
  live();
  pageBeats = false;
  clock.pass(2000);
  // The last beat was at 1000. At 2000 the silence is exactly 1000, not more, so 2250 is the first
  // tick that holds; 2500 gives 1500, still within 1600, and 2750 gives 1750.
  expect(done).toEqual(['keeps 2250', 'ends 2750']);
  expect(guard.status()).toMatchObject({ state: 'holding', reason: 'not responding', holdingSince: 1000 });

  guard.gone('killed');
  pageBeats = true;
  clock.pass(500);
  guard.ready();
  expect(done.slice(2)).toEqual(['loads 3000', 'shows 3500']);
  expect(guard.status()).toEqual({
    ...{ state: 'live', reason: 'not responding', holdingSince: null, lastRecoveryMs: 2500, recoveredAt: 3500, crashes: 1 },
  });
  expect(lines).toEqual([
    'Output "Hall" is not responding; holding its last frame',
    'Output "Hall" has not answered for 1750 ms; ending its renderer',
    'Output "Hall" renderer not responding; holding its last frame and reloading',
    'Output "Hall" recovered in 2500 ms (not responding)',
  ]);
});

test('a page that only stumbles is not ended', () => {
  live();
  pageBeats = false;
  clock.pass(1500);
  pageBeats = true;
  clock.pass(1000);
  expect(done).toEqual(['keeps 2250', 'shows 2750']);
  // Counted from the last beat at 1000, not from 2250 when the silence was noticed: 2750 less
  // 1000.
  expect(guard.status().lastRecoveryMs).toBe(1750);
});

test('a busy program does not take its healthy pages for dead', () => {
  live();
  pageBeats = false;
  for (let tick = 0; tick < 20; tick++) {
    // Sets the silence back to zero, and the 900 ms that follow do not reach the limit of 1000.
    guard.tick(true);
    clock.pass(900);
  }
  expect(done).toEqual([]);
});

test('a page may announce that it will be silent, for five seconds at most', () => {
  live();
  guard.expectPause(10_000);
  pageBeats = false;
  guard.unresponsive();
  clock.pass(6000);
  expect(done).toEqual([]);
  clock.pass(250);
  // The announced 10,000 ms are cut to 5000, so silence counts from 6000: it is 1000 at 7000 and
  // 1250 at 7250.
  expect(done).toEqual(['keeps 7250']);
});

test('a page that never says that it has drawn is shown after eight seconds', () => {
  expect(guard.status().state).toBe('live');
  clock.pass(9000);
  expect(done).toEqual(['shows 8250']);

  guard.gone('crashed');
  clock.pass(9000);
  // Eight seconds after the load is 17000, which is not yet past the limit; at 17250 the fresh
  // beats prove the page alive, so it is shown and not ended.
  expect(done.slice(1)).toEqual(['loads 9000', 'shows 17250']);
});

test('a page that does not come back is ended and loaded once more', () => {
  live();
  guard.gone('oom');
  pageBeats = false;
  clock.pass(9000);
  guard.gone('killed');
  // No beat has come since the load, so the page is ended instead of shown. That end counts as a
  // second crash, while holdingSince stays at the first.
  expect(done).toEqual(['loads 1000', 'ends 9250', 'loads 10000']);
  expect(guard.status()).toMatchObject({ reason: 'not responding', holdingSince: 1000, crashes: 2 });
});

test('the fourth crash within a minute is the last, until the operator loads the page again', () => {
  const crash = () => {
    live();
    guard.gone('crashed');
    return guard.status().state;
  };
  const fourTimes = () => [crash(), crash(), crash(), crash()];
  expect(fourTimes()).toEqual(['holding', 'holding', 'holding', 'crash-loop']);
  clock.pass(20_000);
  guard.ready();
  expect(guard.status()).toMatchObject({ state: 'crash-loop', crashes: 4 });

  guard.manualReload();
  expect(fourTimes()).toEqual(['holding', 'holding', 'holding', 'crash-loop']);
  // Three loads in each round, as the fourth crash brings none, and one by manualReload.
  expect(done.filter((act) => act.startsWith('loads'))).toHaveLength(7);
});

test('crashes that are far apart are all forgiven', () => {
  for (let crash = 0; crash < 10; crash++) {
    live(25_000);
    guard.gone('crashed');
  }
  // At 250 seconds only the crashes at 200, 225 and 250 lie within the last minute.
  expect(guard.status()).toMatchObject({ state: 'holding', crashes: 3 });
});
