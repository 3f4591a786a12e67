import { parentPort, type Worker } from 'node:worker_threads';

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

/**
 * An object of type `T` that lives in a worker thread, for work that would hold up the main loop. The thread starts with the first
 * question, and anew with the next one after it has ended.
 */
export class WorkerThread<T> {
  readonly #start: () => Worker;
  readonly #waiting = new Map<number, { resolve(value: never): void; reject(error: Error): void }>();
  #worker: Worker | null = null;
  #asked = 0;

  constructor(start: () => Worker) {
    this.#start = start;
  }

  ask<M extends Methods<T>>(method: M, ...args: Args<T[M]>): Promise<Result<T[M]>> {
    return new Promise((resolve, reject) => {
      this.#worker ??= this.#started();
      const question: Question = { id: ++this.#asked, method, args };
      this.#worker.postMessage(question);
      this.#waiting.set(question.id, { resolve, reject });
    });
  }

  /** Whoever still waits hears that it was stopped. */
  stop(): void {
    this.#end(new Error('The worker was stopped'));
  }

  #started(): Worker {
    const worker = this.#start();
    worker.on('message', (answer: Answer) => {
      const asker = this.#waiting.get(answer.id);
      this.#waiting.delete(answer.id);
      if ('problem' in answer) asker?.reject(new Error(answer.problem));
      else asker?.resolve(answer.value);
    });
    const ended = (error: Error) => {
      if (this.#worker === worker) this.#end(error);
    };
    worker.on('error', ended);
    worker.on('exit', (code) => ended(new Error(`The worker ended (${code})`)));
    return worker;
  }

  #end(error: Error): void {
    const [worker, waiting] = [this.#worker, [...this.#waiting.values()]];
    this.#worker = null;
    this.#waiting.clear();
    void worker?.terminate();
    for (const { reject } of waiting) reject(error);
  }
}

/**
 * In the thread itself: lets `object` answer what `WorkerThread.ask` asks. The large buffers of an answer are better handed over, because
 * the main loop waits while an answer is copied.
 */
export function answerMain<Answer>(object: object, handedOver: (answer: Answer) => ArrayBuffer[] = () => []): void {
  parentPort?.on('message', async ({ id, method, args }: Question) => {
    try {
      const value = await Reflect.get(object, method).apply(object, args);
      parentPort?.postMessage({ id, value }, handedOver(value));
    } catch (error) {
      parentPort?.postMessage({ id, problem: error instanceof Error ? error.message : String(error) });
    }
  });
}
