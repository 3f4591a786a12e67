import { createHash, type Hash } from 'node:crypto';
import { createReadStream, statSync } from 'node:fs';
import { mkdir, open, rename, rm, statfs } from 'node:fs/promises';
import { join } from 'node:path';
import { mainT, SaidError } from '../../i18n/said.ts';
import type { Translator } from '../../i18n/translator.ts';
import { formatBytes } from '../../shared/library/formatBytes.ts';
import type { ModelDownloadState, SpeechModelKind } from '../../shared/listening/speechModels.ts';
import type { WhisperModel, WhisperModels } from '../../shared/listening/whisperModels.ts';
import type { Clock, Stop } from '../base/clock.ts';
import type { Log } from '../base/log.ts';
import { reasonOf } from '../base/reasonOf.ts';
import { DownloadSpeed } from './DownloadSpeed.ts';

/** Free space that is left on the drive. */
const SPACE_MARGIN = 64 * 1024 * 1024;
/** Without a byte. */
const STALL_MS = 30_000;
const REPORT_EVERY_MS = 250;
const READ_BYTES = 256 * 1024;

/** Codes of a network that is not there. */
const OFFLINE_CODES = ['ENOTFOUND', 'EAI_AGAIN', 'ECONNREFUSED', 'ENETUNREACH', 'EHOSTUNREACH', 'ENETDOWN', 'UND_ERR_CONNECT_TIMEOUT'];
const DISK_CODES = ['ENOSPC', 'EACCES', 'EPERM', 'EROFS', 'EBUSY'];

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

/** Why a model did not come, for the operator. */
class ModelError extends SaidError {
  /** The next download can go on from what has arrived. */
  readonly keepPart: boolean;

  constructor(say: (t: Translator) => string, keepPart: boolean) {
    super(say);
    this.keepPart = keepPart;
  }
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
      this.#jobs.delete(kind);
      if (job.why === 'cancel') {
        log.info(`Speech model ${name}: download cancelled at ${sizeOf(part)} of ${size} bytes`);
      } else {
        const failed = explain(error, job.why);
        // What cannot be deleted now is written anew by the next download.
        if (!failed.keepPart) await rm(part, { force: true }).catch(() => {});
        log.warn(`Speech model ${name}: download failed: ${failed.message}`);
        this.#failed.set(kind, failed);
      }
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
      const { body, from } = await this.#ask(job, have);
      // Only the server's silence counts, not the time that this drive takes.
      stall.rest();
      const hash = from > 0 ? await hashOf(part, signal) : createHash('sha256');
      stall.wait();
      await this.#save(job, { body, from, part, hash, onPiece: () => stall.wait() });
      return hash;
    } finally {
      stall.rest();
    }
  }

  /** Where in the file the answer begins is up to the server. */
  async #ask({ model: { kind, size }, switch: { signal } }: Job, have: number): Promise<{ body: AsyncIterable<Uint8Array>; from: number }> {
    const ask = (from: number) =>
      // A packed answer would count other bytes than the file has.
      fetch(this.#needs.url(kind), {
        signal,
        headers: { 'accept-encoding': 'identity', ...(from > 0 && { range: `bytes=${from}-` }) },
      });
    let from = have;
    let response = await ask(from);
    if (from > 0 && response.status === 416) {
      await response.body?.cancel();
      from = 0;
      response = await ask(from);
    }
    const { status, headers, body } = response;
    const refuse = async (error: ModelError) => {
      await body?.cancel();
      return error;
    };
    if (from > 0 && status === 206) {
      const [, first, , length] = /^bytes\s+(\d+)-(\d+)\/(\d+)$/i.exec(headers.get('content-range') ?? '') ?? [];
      if (Number(first) !== from || Number(length) !== size) throw await refuse(wrongSize());
    } else if (status === 200) {
      from = 0;
      const length = Number(headers.get('content-length'));
      if (length > 0 && length !== size) throw await refuse(wrongSize());
    } else {
      throw await refuse(refused(status));
    }
    if (!body) throw refused(status);
    return { body, from };
  }

  async #save(
    job: Job,
    { body, from, part, hash, onPiece }: { body: AsyncIterable<Uint8Array>; from: number; part: string; hash: Hash; onPiece(): void },
  ): Promise<void> {
    const { clock } = this.#needs;
    const { size: total } = job.model;
    const speed = new DownloadSpeed(total, clock.now(), from);
    let done = from;
    let reportedAt = clock.now();
    this.#show(job, { stage: 'downloading', done, total, bytesPerSec: null, etaSec: null });
    const file = await open(part, from > 0 ? 'a' : 'w');
    try {
      for await (const piece of body) {
        onPiece();
        done += piece.length;
        if (done > total) throw wrongSize();
        hash.update(piece);
        await file.appendFile(piece);
        if (clock.now() - reportedAt < REPORT_EVERY_MS) continue;
        reportedAt = clock.now();
        this.#show(job, { stage: 'downloading', done, total, ...speed.at(reportedAt, done) });
      }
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

const sizeOf = (path: string): number => {
  const found = statSync(path, { throwIfNoEntry: false });
  return found?.isFile() ? found.size : 0;
};

async function hashOf(path: string, signal: AbortSignal): Promise<Hash> {
  const hash = createHash('sha256');
  for await (const piece of createReadStream(path, { highWaterMark: READ_BYTES, signal })) hash.update(piece);
  return hash;
}

async function freeBytesOf(folder: string): Promise<number> {
  const { bavail, bsize } = await statfs(folder);
  return bavail * bsize;
}

const wrongSize = () => new ModelError((t) => t('aiMain.modelWrongSize'), false);
const refused = (status: number) => new ModelError((t) => t('aiMain.modelServerRefused', { status: String(status) }), true);

function explain(error: unknown, why: Job['why']): ModelError {
  if (error instanceof ModelError) return error;
  if (why === 'stall') return new ModelError((t) => t('aiMain.modelStalled'), true);
  const code = networkCode(error);
  if (OFFLINE_CODES.includes(code)) return new ModelError((t) => t('aiMain.modelOffline'), true);
  if (DISK_CODES.includes(code)) return new ModelError((t) => t('aiMain.modelSaveFailed', { reason: reasonOf(error) }), true);
  const reason = code || reasonOf(error) || 'unknown';
  return new ModelError((t) => t('aiMain.modelInterrupted', { reason }), true);
}

/** `fetch` keeps it in the cause. */
function networkCode(error: unknown): string {
  if (!(error instanceof Error)) return '';
  const { cause } = error;
  if (cause instanceof Error && 'code' in cause) return String(cause.code);
  return 'code' in error ? String(error.code) : '';
}
