/*
 * Drives a WhisperEngine through takeovers, restarts, removals and overload without a real model,
 * process or passing time. Each piece of sound is filled with its own number, and the process
 * double answers with that number as text, so the expected lists show which pieces were heard and
 * null marks those that were not. Calls to a double stay open until the test settles them, and the
 * delay before a restart ends only when the test moves the clock. Processes are kept in the order
 * they were opened, so process(1) is the second one.
 */
import { expect, test } from 'vitest';
import { TestClock } from '../../../../test/TestClock.ts';
import { AUDIO_RATE } from '../../../shared/listening/microphone.ts';
import type { SpeechModelKind } from '../../../shared/listening/speechModels.ts';
import { WHISPER_MODELS } from '../../../shared/listening/whisperModels.ts';
import { type Asked, WorkerEnded } from '../../base/WorkerThread.ts';
import type { SpeechModel } from './SpeechModel.ts';
import { WhisperEngine } from './WhisperEngine.ts';

/** A process that answers when the test wants it to. */
class TestProcess implements Asked<SpeechModel> {
  /**
   * Keyed by method, so one open call of each kind is remembered. The engine's `life` call stays
   * here until the process ends.
   */
  readonly #waiting = new Map<string, { resolve(value: unknown): void; reject(error: Error): void }>();
  /** The first sample of each piece, by which the test knows it. */
  readonly pieces: number[] = [];
  model = '';

  ask: Asked<SpeechModel>['ask'] = (method, ...args) => {
    const [given] = args;
    if (typeof given === 'string') this.model = given;
    else if (given) this.pieces.push(given[0] ?? 0);
    return new Promise((resolve, reject) => this.#waiting.set(method, { resolve, reject }));
  };

  /**
   * Rejects with a plain Error, not WorkerEnded. The engine has let go of the holder by the time
   * the rejection reaches it, so this does not count as a crash.
   */
  stop(): void {
    this.#end(new Error('The worker was stopped'));
  }

  /**
   * The order matters: the engine asks for `load` only once `prepare` has been answered, and
   * #answer waits long enough for that.
   */
  async isReady(): Promise<void> {
    await this.#answer('prepare', undefined);
    await this.#answer('load', 80);
  }

  /** Says which piece it heard. */
  hears = () => this.#answer('transcribe', { text: `${this.pieces.at(-1)}`, ms: 5 });

  /**
   * A failing `load` needs `prepare` answered first, or there would be no such call to reject.
   */
  async fails(method: 'prepare' | 'load' | 'transcribe', reason: string): Promise<void> {
    if (method === 'load') await this.#answer('prepare', undefined);
    this.#waiting.get(method)?.reject(new Error(reason));
    await settle();
  }

  /**
   * Rejecting the open `life` call is what tells the engine; its other calls ignore a WorkerEnded.
   */
  async dies(): Promise<void> {
    this.#end(new WorkerEnded(null));
    await settle();
  }

  /**
   * Does nothing when no such call is open, as after a stop. The entry is deleted before the wait,
   * because the engine may ask for the next piece meanwhile under the same key.
   */
  async #answer(method: string, value: unknown): Promise<void> {
    const { resolve } = this.#waiting.get(method) ?? {};
    this.#waiting.delete(method);
    resolve?.(value);
    await settle();
  }

  #end(error: Error): void {
    for (const { reject } of this.#waiting.values()) reject(error);
    this.#waiting.clear();
  }
}

/**
 * An immediate runs after the pending promise callbacks, so the engine's chain of awaits has gone
 * as far as it can.
 */
const settle = () => new Promise(setImmediate);

function openEngine(...installed: SpeechModelKind[]) {
  const clock = new TestClock();
  const here = new Set(installed);
  const processes: TestProcess[] = [];
  const log: string[] = [];
  const say = (line: string) => void log.push(line);
  const engine = new WhisperEngine({
    clock,
    log: { info: say, warn: say, error: say },
    models: WHISPER_MODELS,
    // The kind serves as its own path. `here` is read at each call, so a test installs or removes
    // a model by changing the set and then calling refresh().
    locate: (kind) => (here.has(kind) ? kind : null),
    open: () => {
      const process = new TestProcess();
      processes.push(process);
      return process;
    },
    onStatus() {},
  });
  const hear = async (id: number, final = true, seconds = 1) => {
    const pcm = new Float32Array(seconds * AUDIO_RATE).fill(id);
    return (await engine.transcribe(pcm, final))?.text ?? null;
  };
  // An index that was never opened gives a process no engine knows, and acting on it changes
  // nothing.
  return { clock, here, processes, process: (index: number) => processes[index] ?? new TestProcess(), log, engine, hear };
}

// Piece 1 is taken at once, 3 displaces 2, and 4 displaces 3 because it is finished. That leaves
// four answers: 1, 4, 5 and 6.
test('finished pieces are heard in their order, and of unfinished ones only the newest', async () => {
  const { engine, process, hear } = openEngine('fast');
  engine.start('auto');
  await process(0).isReady();
  const heard = [hear(1, false), hear(2, false), hear(3, false), hear(4), hear(5), hear(6, false)];
  await settle();
  for (let piece = 0; piece < 4; piece++) await process(0).hears();
  expect(await Promise.all(heard)).toEqual(['1', null, null, '4', '5', '6']);
});

// Piece 1 is already with the first process at the switch. It is put back ahead of 2, so the
// second process gets both.
test('nothing that was said is lost when a better model takes over, and the late answer of the old one is not heard', async () => {
  const { engine, here, process, hear } = openEngine('fast');
  engine.start('auto');
  const heard = [hear(1), hear(2)];
  await process(0).isReady();
  here.add('accurate');
  engine.refresh();
  expect(engine.model).toBe('base.en');
  await process(1).isReady();
  expect(engine.model).toBe('large-v3-turbo');
  await process(0).hears();
  await process(1).hears();
  await process(1).hears();
  expect(await Promise.all(heard)).toEqual(['1', '2']);
  expect(process(1).pieces).toEqual([1, 2]);
});

// Neither the failed standby nor the dead one touches the running process. Choosing `fast` again
// stops the third attempt, hence four processes in all.
test('a better model that fails, or is no longer wanted, leaves the one that runs alone', async () => {
  const { engine, here, processes, process, log, hear } = openEngine('fast');
  engine.start('auto');
  await process(0).isReady();
  here.add('accurate');
  engine.refresh();
  await process(1).fails('load', 'no memory');
  expect(log.at(-1)).toBe(
    'Speech engine: large-v3-turbo could not start (The speech model could not load: no memory); staying with base.en',
  );
  engine.refresh();
  await process(2).dies();
  engine.refresh();
  engine.choose('fast');
  await process(3).isReady();
  const heard = hear(1);
  await process(0).hears();
  expect([await heard, engine.model, engine.error, processes.length]).toEqual(['1', 'base.en', null, 4]);
});

test('an engine that ends starts again, keeps what waits, and gives up after the fourth time', async () => {
  const { engine, clock, processes, process, hear } = openEngine('fast');
  engine.start('auto');
  await process(0).isReady();
  const heard = [hear(1), hear(2)];
  await process(0).dies();
  clock.pass(1000);
  await process(1).isReady();
  await process(1).hears();
  // The first one may be what ended it.
  expect(await Promise.all(heard)).toEqual([null, '2']);

  // Process 1 became ready, which reset the count of ends, so the delays start again at one
  // second. One millisecond before each delay is over, nothing new may have been opened.
  for (const [index, seconds] of [1, 2, 3].entries()) {
    await process(index + 1).dies();
    clock.pass(seconds * 1000 - 1);
    expect(processes).toHaveLength(index + 2);
    clock.pass(1);
  }
  // Piece 3 is queued while process 4 warms up and is dropped when the engine gives up; piece 4 is
  // refused at once.
  const last = hear(3);
  await process(4).dies();
  expect([await last, await hear(4), engine.error]).toEqual([null, null, 'The speech engine keeps stopping. See the log.']);
  clock.pass(60_000);
  expect(processes).toHaveLength(5);
});

// A piece may wait while a restart is pending; stopping cancels that restart and answers the piece
// with null.
test('an engine that is stopped while it waits to start again stays away', async () => {
  const { engine, clock, processes, process, hear } = openEngine('fast');
  engine.start('auto');
  await process(0).dies();
  const heard = hear(1);
  engine.stop();
  clock.pass(60_000);
  expect([await heard, processes.length, engine.model]).toEqual([null, 1, null]);
});

// A plain error while warming up leads to giving up without a restart, but the choice is kept, so
// refresh() can launch again.
test.each([
  ['prepare', 'The speech engine could not start: why'],
  ['load', 'The speech model could not load: why'],
] as const)('where it fails to %s, speech is not kept, and the next model is tried', async (step, problem) => {
  const { engine, here, process, hear } = openEngine('fast');
  engine.start('auto');
  const early = hear(1);
  await process(0).fails(step, 'why');
  expect([await early, await hear(2), engine.error]).toEqual([null, null, problem]);
  here.add('accurate');
  engine.refresh();
  await process(1).isReady();
  expect([engine.model, engine.error]).toEqual(['large-v3-turbo', null]);
});

// Eight pieces of 12 seconds make 96, and 60 may wait, so adding the 6th, 7th and 8th each pushes
// out the oldest. Three drops still give one warning.
test('a preacher who is faster than the model is heard again within a minute, and the log says so once', async () => {
  const { engine, process, log, hear } = openEngine('fast');
  engine.start('fast');
  const heard = Array.from({ length: 8 }, (_, index) => hear(index + 1, true, 12));
  expect(await Promise.all(heard.slice(0, 3))).toEqual([null, null, null]);
  await process(0).isReady();
  for (let piece = 0; piece < 5; piece++) await process(0).hears();
  expect(await Promise.all(heard.slice(3))).toEqual(['4', '5', '6', '7', '8']);
  expect(log.filter((line) => line.includes('slower'))).toHaveLength(1);
});

test('a model is let go of before it is removed, and listening goes on with what is left', async () => {
  const { engine, here, process, hear } = openEngine('fast', 'accurate');
  engine.start('auto');
  await process(0).isReady();
  const heard = [hear(1)];
  await engine.without('accurate', async () => {
    expect(engine.model).toBeNull();
    // Nothing runs here, yet the piece is queued because a removal is under way.
    heard.push(hear(2));
    here.delete('accurate');
  });
  await process(1).isReady();
  await process(1).hears();
  await process(1).hears();
  expect([...(await Promise.all(heard)), engine.model]).toEqual(['1', '2', 'base.en']);

  // A removal that fails still ends in a refresh, which launches the model again since its file is
  // still there.
  const failed = engine.without('fast', () => Promise.reject(new Error('locked')));
  await expect(failed).rejects.toThrow('locked');
  expect(engine.model).toBe('base.en');
  here.delete('fast');
  engine.refresh();
  expect([await hear(3), engine.model, engine.error]).toEqual([null, null, expect.stringContaining('No speech model')]);
});
