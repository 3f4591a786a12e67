import { mkdir, readFile, stat, writeFile } from 'node:fs/promises';
import { dirname } from 'node:path';
import { partOf } from '../../shared/library/cleaning.ts';
import { libraryIdOf } from '../../shared/library/mediaUrl.ts';
import type { Clock } from '../base/clock.ts';
import type { Log } from '../base/log.ts';
import { reasonOf } from '../base/reasonOf.ts';
import type { FfmpegPaths } from './findFfmpeg.ts';
import { measurePeaks } from './measurePeaks.ts';
import { toBars } from './toBars.ts';

/** Of the kept files. */
const VERSION = 1;
const AT_ONCE = 2;
const SLOW_MS = 10_000;

/** Null for a file without sound. */
type Bars = number[] | null;

export interface WaveformsNeeds {
  clock: Clock;
  log: Pick<Log, 'warn'>;
  /** Asked at each measurement; null when the program is not here. */
  ffmpeg(): FfmpegPaths | null;
  /** What ffmpeg inherits. */
  environment(): Record<string, string>;
  /** The file of a library item; null when there is no such item. */
  pathOf(id: string): string | null;
  /** The file in which its bars are kept. */
  keptAt(id: string): string;
}

/** Measures how loud the films and sounds of the library are, each once. */
export class Waveforms {
  readonly #needs: WaveformsNeeds;
  /** By the ids of their files; all who ask meanwhile wait for the same. */
  readonly #bars = new Map<string, Promise<Bars>>();
  readonly #waiting: (() => void)[] = [];
  #running = 0;

  constructor(needs: WaveformsNeeds) {
    this.#needs = needs;
  }

  /** 600 bars from 0 to 100; null when the address has no sound, or none that can be measured now. */
  async get(mediaUrl: string): Promise<Bars> {
    const id = libraryIdOf(mediaUrl);
    if (id === null) return null;
    const bars = this.#bars.get(id) ?? this.#load(id);
    this.#bars.set(id, bars);
    return bars;
  }

  async #load(id: string): Promise<Bars> {
    const kept = await readKept(this.#needs.keptAt(id));
    if (kept !== undefined) return kept;
    const bars = await this.#measure(id);
    if (bars !== undefined) {
      await this.#keep(id, bars);
      return bars;
    }
    this.#bars.delete(id);
    return null;
  }

  /** Undefined when another time may tell more: the file is still on its way, or ffmpeg is missing. */
  async #measure(id: string): Promise<Bars | undefined> {
    const { clock, log, ffmpeg, environment, pathOf } = this.#needs;
    const file = pathOf(id);
    const paths = ffmpeg();
    if (file === null || paths === null || !(await stat(file).catch(() => null))) return undefined;

    if (this.#running === AT_ONCE) await new Promise<void>((go) => this.#waiting.push(go));
    else this.#running++;
    const startedAt = clock.now();
    try {
      const peaks = await measurePeaks({ ffmpeg: paths.ffmpeg, file, environment: environment() });
      const tookMs = clock.now() - startedAt;
      if (tookMs > SLOW_MS) log.warn(`A waveform took ${Math.round(tookMs / 1000)} s to measure`);
      return peaks && toBars(peaks);
    } catch (error) {
      log.warn(`Waveform of ${id} could not be measured: ${error}`);
      return undefined;
    } finally {
      // Who waits first takes over this turn.
      const next = this.#waiting.shift();
      if (next) next();
      else this.#running--;
    }
  }

  async #keep(id: string, bars: Bars): Promise<void> {
    const file = this.#needs.keptAt(id);
    try {
      await mkdir(dirname(file), { recursive: true });
      await writeFile(file, JSON.stringify({ v: VERSION, bars }));
    } catch (error) {
      this.#needs.log.warn(`Waveform of ${id} could not be kept: ${reasonOf(error)}`);
    }
  }
}

/** Undefined when there is none of this version. */
async function readKept(file: string): Promise<Bars | undefined> {
  const kept = await readFile(file, 'utf8')
    .then((text) => JSON.parse(text))
    .catch(() => null);
  const { v, bars } = partOf(kept);
  return v === VERSION && (bars === null || isBars(bars)) ? bars : undefined;
}

const isBars = (value: unknown): value is number[] => Array.isArray(value) && value.every((bar) => typeof bar === 'number');
