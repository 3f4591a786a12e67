/*
 * Plays the worker with plain event emitters and moves the clock by hand, so that silence is
 * measured to the millisecond and no thread is started.
 */
import { EventEmitter } from 'node:events';
import { expect, test } from 'vitest';
import { TestClock } from '../../../test/TestClock.ts';
import { type Running, WorkerEnded, WorkerThread } from './WorkerThread.ts';

test('long work is waited for as long as it says something, and given up when it is silent', async () => {
  const clock = new TestClock();
  const workers: EventEmitter[] = [];
  const start = (): Running => {
    const worker = new EventEmitter();
    workers.push(worker);
    return Object.assign(worker, { postMessage() {}, terminate: () => worker.emit('exit', null) });
  };
  const thread = new WorkerThread<{ copy(): string }>(start, { clock, silentMs: 1000 });

  const copied = thread.ask('copy');
  for (let step = 0; step < 3; step++) {
    clock.pass(999);
    // Id 0 belongs to no question, yet it starts the silence anew: 3 × 999 ms pass without an end.
    workers[0]?.emit('message', { id: 0, value: null });
  }
  workers[0]?.emit('message', { id: 1, value: 'done' });
  expect(await copied).toBe('done');
  // Nothing is asked now, so this silence ends nothing, and the next question still goes to
  // `workers[0]`.
  clock.pass(1000);

  const lost = thread.ask('copy');
  clock.pass(1000);
  await expect(lost).rejects.toEqual(new WorkerEnded('silent'));
  const again = thread.ask('copy');
  // Ids go on counting in the new worker: 1 was answered, 2 was lost.
  workers[1]?.emit('message', { id: 3, value: 'done' });
  expect([await again, workers.length]).toEqual(['done', 2]);
});
