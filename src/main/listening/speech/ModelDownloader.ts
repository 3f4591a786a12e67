import { createHash, type Hash } from 'node:crypto';
import { createReadStream } from 'node:fs';
import { mkdir, open, rename, rm, statfs } from 'node:fs/promises';
import { join } from 'node:path';
import { mainT } from '../../../i18n/said.ts';
import { formatBytes } from '../../../shared/library/formatBytes.ts';
import type { ModelDownloadState, SpeechModelKind } from '../../../shared/listening/speechModels.ts';
import type { WhisperModel, WhisperModels } from '../../../shared/listening/whisperModels.ts';
import type { Clock, Stop } from '../../base/clock.ts';
import type { Log } from '../../base/log.ts';
import { askForRest } from './askForRest.ts';
import { DownloadSpeed } from './DownloadSpeed.ts';
import { sizeOf } from './locateModel.ts';
import { explain, ModelError, wrongSize } from './ModelError.ts';

/** Free space that is left on the drive. */
const SPACE_MARGIN = 64 * 1024 * 1024;
/** Without a byte. */
const STALL_MS = 30_000;
const REPORT_EVERY_MS = 250;
const READ_BYTES = 256 * 1024;

export interface ModelDownloaderNeeds {
  clock: Clock;
  log: Pick<Log, 'info' | 'warn'>;
  models: WhisperModels;
  /** Where the models lie. */
  dir: string;
  url(kind: SpeechModelKind): string;
  /** After every change of what `state` answers. */
  onChange(): void;
  /** When a model is whole and in its place. */
  onInstalled(kind: SpeechModelKind): void;
  /** On the drive of a folder. */
  freeBytes?(folder: string): Promise<number>;
}

interface Job {
  model: WhisperModel;
  state: ModelDownloadState;
  switch: AbortController;
  why: 'cancel' | 'stall' | null;
  done: Promise<void>;
}

/** Fetches speech models. What has arrived of one is kept, also over a restart, and is only used when it is whole and as it was published. */
export class ModelDownloader {
  readonly #needs: ModelDownloaderNeeds;
  readonly #jobs = new Map<SpeechModelKind, Job>();
  readonly #failed = new Map<SpeechModelKind, ModelError>();

  constructor(needs: ModelDownloaderNeeds) {
    this.#needs = needs;
  }

  /** Null when nothing of it was fetched, or all. */
  state(kind: SpeechModelKind): ModelDownloadState | null {
    const job = this.#jobs.get(kind);
    if (job) return job.state;
    const { size: total } = this.#needs.models[kind];
    const done = sizeOf(this.#partOf(kind));
    const failed = this.#failed.get(kind);
    if (failed) return { stage: 'error', done, total, message: failed.say(mainT()) };
    return done > 0 && done < total ? { stage: 'paused', done, total } : null;
  }

  busy(kind: SpeechModelKind): boolean {
    return this.#jobs.has(kind);
  }

  /** Never fails: whatever becomes of it stands in the state. */
  download(kind: SpeechModelKind): Promise<void> {
    const running = this.#jobs.get(kind);
    if (running) return running.done;
    const model = this.#needs.models[kind];
    const state: ModelDownloadState = {
      stage: 'downloading',
      done: sizeOf(this.#partOf(kind)),
      total: model.size,
      bytesPerSec: null,
      etaSec: null,
    };
    const job: Job = { model, state, switch: new AbortController(), why: null, done: Promise.resolve() };
    this.#jobs.set(kind, job);
    this.#failed.delete(kind);
    this.#needs.onChange();
    job.done = this.#run(job);
    return job.done;
  }

  async cancel(kind: SpeechModelKind): Promise<void> {
    const job = this.#jobs.get(kind);
    if (!job) return;
    job.why ??= 'cancel';
    job.switch.abort();
    await job.done;
  }

  /** Before the program ends. */
  async stop(): Promise<void> {
    await Promise.all([...this.#jobs.keys()].map((kind) => this.cancel(kind)));
  }

  /** No process may hold the file any more. */
  async remove(kind: SpeechModelKind): Promise<void> {
    const { log, models, onChange } = this.#needs;
    await this.cancel(kind);
    this.#failed.delete(kind);
    // A virus scanner may hold a file for a moment.
    const patiently = { force: true, recursive: true, maxRetries: 10, retryDelay: 200 };
    await rm(this.#partOf(kind), patiently);
    await rm(this.#pathOf(kind), patiently);
    log.info(`Speech model ${models[kind].name} removed`);
    onChange();
  }

  #pathOf(kind: SpeechModelKind): string {
    return join(this.#needs.dir, this.#needs.models[kind].file);
  }

  #partOf(kind: SpeechModelKind): string {
    return `${this.#pathOf(kind)}.part`;
  }

  async #run(job: Job): Promise<void> {
    const { kind, name, size } = job.model;
    const { log, onChange, onInstalled } = this.#needs;
    const part = this.#partOf(kind);
    try {
      await this.#install(job, part);
    } catch (error) {
      if (job.why === 'cancel') {
        log.info(`Speech model ${name}: download cancelled at ${sizeOf(part)} of ${size} bytes`);
      } else {
        const failed = explain(error, job.why === 'stall');
        // What cannot be deleted now is written anew by the next download.
        if (!failed.keepPart) await rm(part, { force: true }).catch(() => {});
        log.warn(`Speech model ${name}: download failed: ${failed.message}`);
        this.#failed.set(kind, failed);
      }
      this.#jobs.delete(kind);
      onChange();
      return;
    }
    this.#jobs.delete(kind);
    onChange();
    onInstalled(kind);
  }

  async #install(job: Job, part: string): Promise<void> {
    const { kind, name, size, sha256 } = job.model;
    const { dir, log } = this.#needs;
    const { signal } = job.switch;
    const path = this.#pathOf(kind);
    if (sizeOf(path) === size) return;
    await mkdir(dir, { recursive: true });
    if (sizeOf(part) > size) await rm(part);
    const have = sizeOf(part);
    await this.#checkSpace(size - have + SPACE_MARGIN);

    const hash = have < size ? await this.#fetch(job, part, have) : null;
    this.#show(job, { stage: 'verifying', done: size, total: size });
    const digest = (hash ?? (await hashOf(part, signal))).digest('hex');
    const bytes = sizeOf(part);
    if (bytes !== size || digest !== sha256) {
      const expected = `expected ${size} bytes with ${sha256}`;
      log.warn(`Speech model ${name}: downloaded ${bytes} bytes with SHA-256 ${digest}, ${expected}; deleted`);
      throw new ModelError((t) => t('aiMain.modelDamaged'), false);
    }
    signal.throwIfAborted();
    await rename(part, path);
    log.info(`Speech model ${name} downloaded and checked (${size} bytes)`);
  }

  async #checkSpace(need: number): Promise<void> {
    const { dir, freeBytes = freeBytesOf } = this.#needs;
    // A drive that does not say how full it is may have room.
    const free = await freeBytes(dir).catch(() => Number.POSITIVE_INFINITY);
    if (free >= need) return;
    throw new ModelError((t) => t('aiMain.modelNoSpace', { need: formatBytes(need, t), free: formatBytes(free, t) }), true);
  }

  /** The rest of a file, of which the first bytes are here. Answers the hash of the whole. */
  async #fetch(job: Job, part: string, have: number): Promise<Hash> {
    const { signal } = job.switch;
    const stall = new Stall(this.#needs.clock, () => {
      job.why ??= 'stall';
      job.switch.abort();
    });
    try {
      stall.wait();
      const { kind, size } = job.model;
      const { response, from } = await askForRest({ url: this.#needs.url(kind), size, have, signal });
      // Only the server's silence counts, not the time that this drive takes.
      stall.rest();
      const hash = from > 0 ? await hashOf(part, signal) : createHash('sha256');
      stall.wait();
      await this.#save(job, { response, from, part, hash, stall });
      return hash;
    } finally {
      stall.rest();
    }
  }

  async #save(
    job: Job,
    { response, from, part, hash, stall }: { response: Response; from: number; part: string; hash: Hash; stall: Stall },
  ): Promise<void> {
    const { clock } = this.#needs;
    const { size: total } = job.model;
    const speed = new DownloadSpeed(total, clock.now(), from);
    let done = from;
    let reportedAt = clock.now();
    this.#show(job, { stage: 'downloading', done, total, bytesPerSec: null, etaSec: null });
    const file = await open(part, from > 0 ? 'a' : 'w');
    try {
      for await (const piece of response.body ?? []) {
        stall.wait();
        done += piece.length;
        if (done > total) throw wrongSize();
        hash.update(piece);
        await file.appendFile(piece);
        if (clock.now() - reportedAt < REPORT_EVERY_MS) continue;
        reportedAt = clock.now();
        this.#show(job, { stage: 'downloading', done, total, ...speed.at(reportedAt, done) });
      }
      stall.rest();
      // A file that is used must not turn out to be half written after a power cut: its checksum is never looked at again.
      await file.datasync();
    } finally {
      await file.close();
    }
    if (done === total) return;
    throw new ModelError((t) => t('aiMain.modelCutShort', { done: formatBytes(done, t), total: formatBytes(total, t) }), true);
  }

  #show(job: Job, state: ModelDownloadState): void {
    job.state = state;
    this.#needs.onChange();
  }
}

/** Calls when nobody has said anything for too long. */
class Stall {
  readonly #clock: Clock;
  readonly #onStall: () => void;
  #stop: Stop = () => {};

  constructor(clock: Clock, onStall: () => void) {
    this.#clock = clock;
    this.#onStall = onStall;
  }

  /** From now on. */
  wait(): void {
    this.#stop();
    this.#stop = this.#clock.after(STALL_MS, this.#onStall);
  }

  rest(): void {
    this.#stop();
  }
}

async function hashOf(path: string, signal: AbortSignal): Promise<Hash> {
  const hash = createHash('sha256');
  for await (const piece of createReadStream(path, { highWaterMark: READ_BYTES, signal })) hash.update(piece);
  return hash;
}

async function freeBytesOf(folder: string): Promise<number> {
  const { bavail, bsize } = await statfs(folder);
  return bavail * bsize;
}
