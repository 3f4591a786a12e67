/*
 * Drives the verse service with a fake worker process and a test clock, so that no models are
 * loaded. Questions that the service sends are collected, while answers, exits and the passing of
 * time are triggered by hand. The tests follow the service from loading through answering to
 * failure or stop, and compare its findings, its error and the order of its log.
 */
import { ChildProcess } from 'node:child_process';
import { expect, test } from 'vitest';
import { TestClock } from '../../../test/TestClock.ts';
import { VerseService } from './VerseService.ts';
import type { VerseQuestion, VerseWorkerMessage } from './verseWorker.ts';

const SAID = { last: null, correcting: false, final: true };
const QUOTE = { source: 'quote', confidence: 0.9, heard: 'quoted', end: 6 } as const;
const JOHN = { book: 'JHN', chapter: 3, verse: 16 };

function startService() {
  const asked: VerseQuestion[] = [];
  // A ChildProcess that is never spawned: it only lends its events, which the service listens to.
  const worker = Object.assign(new ChildProcess(), {
    send: (question: VerseQuestion) => asked.push(question) > 0,
    // Emits the exit at once, while `stop` is still running; the service has let go of the worker
    // by then and ignores it.
    kill: () => worker.emit('exit', null, 'SIGKILL'),
  });
  const log: string[] = [];
  const takeLine = (line: string) => void log.push(line);
  const clock = new TestClock();
  let started = 0;
  const service = new VerseService({
    clock,
    log: { info: takeLine, warn: takeLine, error: takeLine },
    startWorker() {
      started++;
      return worker;
    },
    onChange: () => log.push('changed'),
  });
  service.start();
  return {
    service,
    clock,
    asked,
    log,
    started: () => started,
    end: () => worker.emit('exit', 134, null),
    tell: (message: VerseWorkerMessage) => worker.emit('message', message),
    found: async (text: string, final = true) => (await service.detect(text, { ...SAID, final })).map(({ source }) => source),
  };
}

test('named verses are found while the models load, and in unfinished texts; quoted ones as soon as they have loaded', async () => {
  const { service, asked, tell, found, log } = startService();
  expect([await found('John 3:16'), await service.search('John', 8)]).toEqual([['reference'], []]);
  tell({ type: 'ready', ms: 800 });
  expect([await found('John 3:16', false), asked, log]).toEqual([['reference'], [], ['Verse matching ready (800 ms)']]);

  // Both questions are sent before either is awaited and get the ids 1 and 2, as nothing was sent
  // earlier. The answers come in reverse, so each must find its question by id.
  const [first, second] = [found('first'), service.search('second', 8)];
  tell({ id: 2, type: 'hits', hits: [{ ref: JOHN, score: 1, translation: 'KJV', similarity: 1, lexical: 0 }] });
  tell({ id: 1, type: 'detected', verses: [{ ...QUOTE, ref: { start: JOHN, end: JOHN } }] });
  expect([await first, (await second).length]).toEqual([['quote'], 1]);
});

test.each([
  ['ends', ({ end }: ReturnType<typeof startService>) => end(), 'Verse matching stopped: exit code 134'],
  ['hangs', ({ clock }: ReturnType<typeof startService>) => clock.pass(5000), 'Verse matching stopped: no answer within 5 s'],
])('when the process %s, the sentence that waits for it keeps its named verses, and the operator is told', async (_, happen, reason) => {
  const program = startService();
  program.tell({ type: 'ready', ms: 1 });
  const waiting = program.found('John 3:16');
  happen(program);
  expect(await waiting).toEqual(['reference']);
  // 'changed' comes last because the error is logged before `onChange`, and the count of 1 shows
  // that no second worker was started.
  expect([program.service.error, program.log.at(-1), program.started()]).toEqual([reason, 'changed', 1]);
  expect([await program.found('Romans 8:28'), program.asked.length]).toEqual([['reference'], 1]);
});

test('models that cannot be loaded are told, and what comes from a process that was stopped is not', () => {
  const { service, tell } = startService();
  tell({ type: 'failed', message: 'no model' });
  expect(service.error).toBe('Quoted and paraphrased verses are unavailable: no model');

  const stopped = startService();
  stopped.service.stop();
  stopped.tell({ type: 'failed', message: 'no model' });
  // After the stop the service holds no worker, so the late message matches none and is dropped.
  expect(stopped.service.error).toBeNull();
});
