import type { ChildProcess } from 'node:child_process';
import { later } from '../../i18n/said.ts';
import type { Finding } from '../../shared/listening/findings.ts';
import type { Clock } from '../base/clock.ts';
import type { Log } from '../base/log.ts';
import { detectVerses } from './detectVerses.ts';
import type { MatcherHit, SpeechText, VerseFinder } from './VerseFinder.ts';
import type { VerseAnswer, VerseQuestion, VerseWorkerMessage } from './verseWorker.ts';

/** The sermon waits for each answer: a process that takes so long hangs. */
const SILENT_MS = 5000;

const STOPPED: VerseAnswer = { id: -1, type: 'error', message: 'stopped' };

type Asked = VerseQuestion extends infer Question ? (Question extends VerseQuestion ? Omit<Question, 'id'> : never) : never;

export interface VerseServiceNeeds {
  clock: Clock;
  log: Pick<Log, 'info' | 'warn' | 'error'>;
  /** Once: a process that has ended is not replaced. */
  startWorker(): ChildProcess;
  /** After `error` has changed. */
  onChange(): void;
}

/**
 * Finds verses in what the preacher says. Those that are only quoted are found by a process of its own: without it, or until it is ready,
 * those that are named are found all the same.
 */
export class VerseService implements VerseFinder {
  readonly #needs: VerseServiceNeeds;
  readonly #waiting = new Map<number, (answer: VerseAnswer) => void>();
  #worker: ChildProcess | null = null;
  #ready = false;
  #asked = 0;
  #error: (() => string) | null = null;

  constructor(needs: VerseServiceNeeds) {
    this.#needs = needs;
  }

  get error(): string | null {
    return this.#error?.() ?? null;
  }

  start(): void {
    if (this.#worker) return;
    const worker = this.#needs.startWorker();
    this.#worker = worker;
    worker.on('message', (message) => {
      // biome-ignore lint/plugin: the process is our own
      if (this.#worker === worker) this.#hear(message as VerseWorkerMessage);
    });
    const ended = (reason: string) => {
      if (this.#worker === worker) this.#fail(reason);
    };
    worker.on('error', ({ message }) => ended(message));
    worker.on('exit', (code, signal) => ended(signal ?? `exit code ${code}`));
  }

  /** Whoever still waits gets the verses that are named. */
  stop(): void {
    const worker = this.#worker;
    this.#worker = null;
    this.#ready = false;
    worker?.kill('SIGKILL');
    for (const answer of this.#waiting.values()) answer(STOPPED);
    this.#waiting.clear();
  }

  /** Null while nothing can be matched. */
  ask(question: Asked): Promise<VerseAnswer> | null {
    const worker = this.#worker;
    if (!worker || !this.#ready) return null;
    return new Promise((resolve) => {
      const id = ++this.#asked;
      const stopWaiting = this.#needs.clock.after(SILENT_MS, () => this.#fail(`no answer within ${SILENT_MS / 1000} s`));
      this.#waiting.set(id, (answer) => {
        stopWaiting();
        resolve(answer);
      });
      // When it is gone already, its end is told by itself.
      worker.send({ id, ...question }, () => {});
    });
  }

  async detect(text: string, { final, ...before }: SpeechText): Promise<Finding[]> {
    const { last, correcting } = before;
    const answer = final ? await this.ask({ type: 'detect', text, last, correcting }) : null;
    return answer?.type === 'detected' ? answer.verses : detectVerses(text, { ...before, matcher: null });
  }

  async search(text: string, count: number): Promise<MatcherHit[]> {
    const answer = await this.ask({ type: 'search', text, k: count });
    return answer?.type === 'hits' ? answer.hits : [];
  }

  #hear(message: VerseWorkerMessage): void {
    const { log, onChange } = this.#needs;
    if (message.type === 'ready') {
      this.#ready = true;
      log.info(`Verse matching ready (${message.ms} ms)`);
    } else if (message.type === 'failed') {
      this.#error = later('aiMain.versesUnavailable', { reason: message.message });
      log.warn(this.#error());
      onChange();
    } else {
      this.#waiting.get(message.id)?.(message);
      this.#waiting.delete(message.id);
    }
  }

  #fail(reason: string): void {
    const { log, onChange } = this.#needs;
    this.#error = later('aiMain.versesStopped', { reason });
    log.error(this.#error());
    this.stop();
    onChange();
  }
}
