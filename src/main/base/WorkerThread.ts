import { parentPort } from 'node:worker_threads';
import type { Clock, Stop } from './clock.ts';
import { reasonOf } from './reasonOf.ts';

interface Question {
  id: number;
  method: string;
  args: unknown[];
}

/** A problem comes as its words alone: an error would lose its kind on the way. `never` fits whatever type was asked for. */
type Answer = { id: number } & ({ value: never } | { problem: string });

type Method = (...args: never[]) => unknown;
type Methods<T> = { [M in keyof T]: T[M] extends Method ? M : never }[keyof T] & string;
type Args<F> = F extends (...args: infer A) => unknown ? A : never;
type Result<F> = F extends (...args: never[]) => infer R ? Awaited<R> : never;

/** What whoever asks it needs to know of a thread. */
export type Asked<T> = Pick<WorkerThread<T>, 'ask' | 'stop'>;

/** A worker thread, or what `startChild` answers. */
export interface Running {
  postMessage(question: object): void;
  on(event: 'message', listener: (answer: Answer) => void): unknown;
  on(event: 'error', listener: (error: Error) => void): unknown;
  /** Null when it was killed from outside. */
  on(event: 'exit', listener: (code: number | null) => void): unknown;
  terminate(): unknown;
}

/** For work that may hang: who says nothing for so long while he is asked is stopped. `tellAlive` is a word too. */
export interface Patience {
  clock: Clock;
  silentMs: number;
}

/** It ended without an answer. */
export class WorkerEnded extends Error {
  /** Null when it was killed from outside. */
  readonly code: number | 'silent' | null;

  constructor(code: WorkerEnded['code']) {
    super(`The worker ended (${code})`);
    this.code = code;
  }
}

/**
 * An object of type `T` that lives in a worker thread, for work that would hold up the main loop, or in a process of its own. It starts with
 * the first question, and anew with the next one after it has ended.
 */
export class WorkerThread<T> {
  readonly #start: () => Running;
  readonly #patience: Patience | null;
  readonly #waiting = new Map<number, { resolve(value: never): void; reject(error: Error): void }>();
  #worker: Running | null = null;
  #asked = 0;
  #stopListening: Stop = () => {};

  constructor(start: () => Running, patience: Patience | null = null) {
    this.#start = start;
    this.#patience = patience;
  }

  ask<M extends Methods<T>>(method: M, ...args: Args<T[M]>): Promise<Result<T[M]>> {
    return new Promise((resolve, reject) => {
      this.#worker ??= this.#started();
      const question: Question = { id: ++this.#asked, method, args };
      this.#worker.postMessage(question);
      this.#waiting.set(question.id, { resolve, reject });
      this.#listen();
    });
  }

  /** Whoever still waits hears that it was stopped. */
  stop(): void {
    this.#end(new Error('The worker was stopped'));
  }

  #started(): Running {
    const worker = this.#start();
    worker.on('message', (answer) => {
      const asker = this.#waiting.get(answer.id);
      this.#waiting.delete(answer.id);
      this.#listen();
      if ('problem' in answer) asker?.reject(new Error(answer.problem));
      else asker?.resolve(answer.value);
    });
    const ended = (error: Error) => {
      if (this.#worker === worker) this.#end(error);
    };
    worker.on('error', ended);
    worker.on('exit', (code) => ended(new WorkerEnded(code)));
    return worker;
  }

  /** The silence counts from here. */
  #listen(): void {
    this.#stopListening();
    if (!this.#patience || this.#waiting.size === 0) return;
    const { clock, silentMs } = this.#patience;
    this.#stopListening = clock.after(silentMs, () => this.#end(new WorkerEnded('silent')));
  }

  #end(error: Error): void {
    const [worker, waiting] = [this.#worker, [...this.#waiting.values()]];
    this.#worker = null;
    this.#waiting.clear();
    this.#stopListening();
    void worker?.terminate();
    for (const { reject } of waiting) reject(error);
  }
}

/**
 * In the thread or process itself: lets `object` answer what `WorkerThread.ask` asks. A thread better hands over the large buffers of an
 * answer, because the main loop waits while an answer is copied.
 */
export function answerMain<Answer>(object: object, handedOver: (answer: Answer) => ArrayBuffer[] = () => []): void {
  const answer = async ({ id, method, args }: Question) => {
    try {
      const value = await Reflect.get(object, method).apply(object, args);
      tell({ id, value }, handedOver(value));
    } catch (error) {
      tell({ id, problem: reasonOf(error) });
    }
  };
  if (parentPort) {
    parentPort.on('message', answer);
    return;
  }
  process.on('message', answer);
  // The main process has ended. To exit would take until the last file operation returns, and one may hang.
  process.on('disconnect', () => process.kill(process.pid, 'SIGKILL'));
}

const TELLS_EVERY_MS = 1000;
let toldAt = 0;

/** In the same place, whenever a step of long work is done: nobody waits for this answer, but it is heard. */
export function tellAlive(): void {
  const now = performance.now();
  if (now - toldAt < TELLS_EVERY_MS) return;
  toldAt = now;
  tell({ id: 0, value: null });
}

function tell(answer: { id: number; value: unknown } | { id: number; problem: string }, handedOver: ArrayBuffer[] = []): void {
  if (parentPort) parentPort.postMessage(answer, handedOver);
  else process.send?.(answer);
}
