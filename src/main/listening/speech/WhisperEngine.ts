import { later } from '../../../i18n/said.ts';
import type { Settings } from '../../../shared/library/settings.ts';
import type { SpeechModelKind } from '../../../shared/listening/speechModels.ts';
import { pickModel, type WhisperModels } from '../../../shared/listening/whisperModels.ts';
import type { Clock, Stop } from '../../base/clock.ts';
import type { Log } from '../../base/log.ts';
import { reasonOf } from '../../base/reasonOf.ts';
import { type Asked, WorkerEnded } from '../../base/WorkerThread.ts';
import type { LocalSpeech, Transcript } from './LocalSpeech.ts';
import type { SpeechModel } from './SpeechModel.ts';
import { type SpeechJob, SpeechQueue } from './SpeechQueue.ts';

type Choice = Settings['ai.model'];

/** After so many ends in a row without a word it is given up. */
const MAX_RESTARTS = 3;
/** Times the number of ends in a row. */
const RESTART_MS = 1000;

export interface WhisperEngineNeeds {
  clock: Clock;
  log: Pick<Log, 'info' | 'warn' | 'error'>;
  models: WhisperModels;
  /** The path of a model that is on this computer. */
  locate(kind: SpeechModelKind): string | null;
  /** A new process, whenever a model is to be loaded. */
  open(): Asked<SpeechModel>;
  /** After every change of `model` and `error`. */
  onStatus(): void;
}

/** A process that holds a model, or is about to. */
interface Holder {
  kind: SpeechModelKind;
  process: Asked<SpeechModel>;
  isReady: boolean;
}

/**
 * Turns speech into text on this computer, one piece at a time. A better model warms up beside the one that runs, and takes over its work when
 * it is ready: nothing that was said is lost meanwhile.
 */
export class WhisperEngine implements LocalSpeech {
  readonly #needs: WhisperEngineNeeds;
  /** Null while nothing is to be heard. */
  #choice: Choice | null = null;
  #running: Holder | null = null;
  /** It warms up, to take over from the one that runs. */
  #standby: Holder | null = null;
  /** What `#running` works on. */
  #job: SpeechJob | null = null;
  readonly #queue = new SpeechQueue(() => this.#fallBehind());
  #isBehind = false;
  /** Ends in a row. */
  #ends = 0;
  #cancelRestart: Stop | null = null;
  /** Model files that somebody is removing. */
  #removals = 0;
  #say: (() => string) | null = null;

  constructor(needs: WhisperEngineNeeds) {
    this.#needs = needs;
  }

  get model(): string | null {
    return this.#running ? this.#nameOf(this.#running) : null;
  }

  get error(): string | null {
    return this.#say?.() ?? null;
  }

  start(choice: Choice): void {
    this.stop();
    this.#choice = choice;
    this.#isBehind = false;
    this.#launch();
  }

  choose(choice: Choice): void {
    if (this.#choice === null || choice === this.#choice) return;
    this.#choice = choice;
    this.refresh();
  }

  /** To be called when a model has come or gone. */
  refresh(): void {
    if (this.#choice === null || this.#removals > 0) return;
    const kind = this.#pick();
    const { log } = this.#needs;
    if (kind !== null && kind === this.#running?.kind) {
      // The operator has changed his mind.
      this.#standby?.process.stop();
      this.#standby = null;
      return;
    }
    const path = kind && this.#needs.locate(kind);
    if (!path || !this.#running?.isReady) {
      this.#launch();
      return;
    }
    if (this.#standby?.kind === kind) return;
    this.#standby?.process.stop();
    log.info(`Speech engine: warming up ${this.#needs.models[kind].name} to take over from ${this.model}`);
    this.#standby = this.#open(kind, path);
  }

  stop(): void {
    this.#choice = null;
    this.#endAll();
    this.#queue.clear();
  }

  transcribe(pcm: Float32Array, final: boolean): Promise<Transcript | null> {
    return new Promise((answer) => {
      if (!this.#willHear()) {
        answer(null);
        return;
      }
      this.#queue.add({ pcm, final, answer });
      this.#pump();
    });
  }

  /** A process that holds a model keeps its file from being removed: it ends before, and whatever is left goes on after. */
  async without(kind: SpeechModelKind, remove: () => Promise<void>): Promise<void> {
    this.#removals++;
    if (this.#standby?.kind === kind) {
      this.#standby.process.stop();
      this.#standby = null;
    }
    if (this.#running?.kind === kind) this.#endAll();
    try {
      await remove();
    } finally {
      this.#removals--;
      this.refresh();
    }
  }

  /** A piece that comes while nothing runs waits only if something will. */
  #willHear(): boolean {
    return this.#running !== null || this.#cancelRestart !== null || (this.#choice !== null && this.#removals > 0);
  }

  #pick(): SpeechModelKind | null {
    return this.#choice && pickModel(this.#choice, (kind) => this.#needs.locate(kind) !== null);
  }

  /** With the best model that is here, in the place of whatever runs. What waits goes on waiting. */
  #launch(): void {
    // It starts when they are gone.
    if (this.#removals > 0) return;
    const { log, locate, onStatus } = this.#needs;
    this.#endAll();
    const kind = this.#pick();
    const path = kind && locate(kind);
    if (!path) {
      this.#giveUp(later('aiMain.noSpeechModel'));
      return;
    }
    this.#say = null;
    this.#running = this.#open(kind, path);
    log.info(`Speech engine starting with ${this.model}`);
    onStatus();
  }

  #open(kind: SpeechModelKind, path: string): Holder {
    const holder: Holder = { kind, process: this.#needs.open(), isReady: false };
    holder.process.ask('life').catch((error) => this.#ended(holder, error));
    void this.#warmUp(holder, path);
    return holder;
  }

  async #warmUp(holder: Holder, path: string): Promise<void> {
    const { process } = holder;
    let step: 'aiMain.speechStartFailed' | 'aiMain.speechLoadFailed' = 'aiMain.speechStartFailed';
    try {
      await process.ask('prepare');
      step = 'aiMain.speechLoadFailed';
      const warmupMs = await process.ask('load', path);
      this.#warm(holder, warmupMs);
    } catch (error) {
      if (!(error instanceof WorkerEnded)) this.#cannotLoad(holder, later(step, { reason: reasonOf(error) }));
    }
  }

  #warm(holder: Holder, warmupMs: number): void {
    if (!this.#isOurs(holder)) return;
    const { log, onStatus } = this.#needs;
    holder.isReady = true;
    this.#ends = 0;
    log.info(`Speech engine ready (${this.#nameOf(holder)}, warm-up ${warmupMs} ms)`);
    if (holder === this.#standby) {
      this.#takeBack();
      this.#running?.process.stop();
      this.#running = holder;
      this.#standby = null;
      log.info(`Speech engine switched to ${this.model}`);
    }
    onStatus();
    this.#pump();
  }

  #cannotLoad(holder: Holder, say: () => string): void {
    if (!this.#isOurs(holder)) return;
    const { log } = this.#needs;
    holder.process.stop();
    if (holder === this.#standby) {
      this.#standby = null;
      log.warn(`Speech engine: ${this.#nameOf(holder)} could not start (${say()}); staying with ${this.model}`);
      return;
    }
    log.error(say());
    this.#endAll();
    this.#giveUp(say);
  }

  #ended(holder: Holder, error: unknown): void {
    if (!this.#isOurs(holder)) return;
    const { clock, log } = this.#needs;
    const code = error instanceof WorkerEnded ? error.code : reasonOf(error);
    if (holder === this.#standby) {
      this.#standby = null;
      log.warn(`Speech engine: ${this.#nameOf(holder)} stopped while warming up (code ${code}); staying with ${this.model}`);
      return;
    }
    // The piece may be what ended it.
    this.#job?.answer(null);
    this.#job = null;
    this.#ends++;
    // One that warms up is on its way already.
    this.#running = this.#standby;
    this.#standby = null;
    const isLast = this.#ends > MAX_RESTARTS && !this.#running;
    log.error(`Speech engine stopped (code ${code}); ${isLast ? 'giving up' : 'restarting'}`);
    if (isLast) {
      this.#endAll();
      this.#giveUp(later('aiMain.speechKeepsStopping'));
      return;
    }
    if (!this.#running) this.#cancelRestart = clock.after(RESTART_MS * this.#ends, () => this.#launch());
    this.#needs.onStatus();
  }

  #giveUp(say: () => string): void {
    this.#say = say;
    this.#queue.clear();
    this.#needs.onStatus();
  }

  #pump(): void {
    const holder = this.#running;
    if (!holder?.isReady || this.#job) return;
    const job = this.#queue.take();
    this.#job = job;
    if (job) void this.#hear(holder, job);
  }

  async #hear(holder: Holder, job: SpeechJob): Promise<void> {
    let heard: Transcript | null = null;
    try {
      heard = await holder.process.ask('transcribe', job.pcm);
    } catch (error) {
      if (holder !== this.#running || error instanceof WorkerEnded) return;
      this.#needs.log.warn(`Speech to text failed: ${reasonOf(error)}`);
    }
    // Another process has the piece by now.
    if (holder !== this.#running || job !== this.#job) return;
    this.#job = null;
    job.answer(heard);
    this.#pump();
  }

  #isOurs(holder: Holder): boolean {
    return holder === this.#running || holder === this.#standby;
  }

  #nameOf({ kind }: Holder): string {
    return this.#needs.models[kind].name;
  }

  #takeBack(): void {
    if (this.#job) this.#queue.putBack(this.#job);
    this.#job = null;
  }

  #endAll(): void {
    this.#cancelRestart?.();
    this.#cancelRestart = null;
    this.#takeBack();
    const holders = [this.#running, this.#standby];
    this.#running = null;
    this.#standby = null;
    for (const holder of holders) holder?.process.stop();
  }

  #fallBehind(): void {
    if (!this.#isBehind) this.#needs.log.warn('Speech engine: slower than the preacher, so its oldest pieces are left out');
    this.#isBehind = true;
  }
}
