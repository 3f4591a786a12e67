/*
 * Drives a StudioGuard by hand on a test clock. Each callback adds its word to one shared list, so
 * the tests check the order of the calls as well as their number.
 */
import { beforeEach, expect, test } from 'vitest';
import { TestClock } from '../../../test/TestClock.ts';
import { StudioGuard } from './StudioGuard.ts';

let clock: TestClock;
let guard: StudioGuard;
let done: string[];

beforeEach(() => {
  clock = new TestClock();
  done = [];
  const does = (what: string) => () => void done.push(what);
  const log = { info() {}, warn() {}, error() {} };
  guard = new StudioGuard({ clock, log, reload: does('loads'), kill: does('ends'), ask: does('asks'), changed: does('tells') });
});

test('a studio that does not answer for five seconds is ended and comes back', () => {
  guard.unresponsive();
  clock.pass(4000);
  guard.responsive();
  clock.pass(4000);
  expect(done).toEqual([]);

  guard.unresponsive();
  clock.pass(5000);
  guard.gone('killed');
  clock.pass(1200);
  guard.loaded();
  expect(done).toEqual(['ends', 'loads', 'tells']);
  // The clock has passed 4000 + 4000 + 5000 + 1200 ms by now; the 1200 count from the end of the
  // process, not from the hang.
  expect(guard.recovered).toEqual({ at: 14_200, reason: 'not responding', ms: 1200 });
});

test('the fourth crash within a minute asks the operator, and the count starts again with his answer', () => {
  for (let crash = 0; crash < 4; crash++) guard.gone('crashed');
  expect(done).toEqual(['loads', 'loads', 'loads', 'asks']);
  guard.manualReload();
  // With the old count kept, this fifth crash would ask again instead of loading.
  guard.gone('crashed');
  expect(done.slice(4)).toEqual(['loads', 'loads']);
});
