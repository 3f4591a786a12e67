import { AUDIO_RATE } from '../../../shared/listening/microphone.ts';
import type { Transcript } from './LocalSpeech.ts';

/** Of finished speech. Who is further behind than that never catches up, and nobody wants to see those words any more. */
const MAX_SAMPLES = 60 * AUDIO_RATE;

/** Some speech that is to become text. */
export interface SpeechJob {
  /** One channel at 16 kHz. */
  pcm: Float32Array;
  /** The whole piece; else it is still being said. */
  final: boolean;
  answer(heard: Transcript | null): void;
}

/** Finished pieces wait in their order. Of those that are still being said only the newest counts, and a finished one takes its place. */
export class SpeechQueue {
  readonly #onDrop: () => void;
  #finals: SpeechJob[] = [];
  #partial: SpeechJob | null = null;

  /** `onDrop` hears of every finished piece that waited too long. */
  constructor(onDrop: () => void) {
    this.#onDrop = onDrop;
  }

  add(job: SpeechJob): void {
    this.#partial?.answer(null);
    this.#partial = job.final ? null : job;
    if (!job.final) return;
    this.#finals.push(job);
    let samples = this.#finals.reduce((sum, { pcm }) => sum + pcm.length, 0);
    while (samples > MAX_SAMPLES && this.#finals.length > 1) {
      const oldest = this.#finals.shift();
      samples -= oldest?.pcm.length ?? 0;
      oldest?.answer(null);
      this.#onDrop();
    }
  }

  /** The one that was taken last comes first again, unless something newer has made it worthless. */
  putBack(job: SpeechJob): void {
    if (job.final) this.#finals.unshift(job);
    else if (this.#partial || this.#finals.length > 0) job.answer(null);
    else this.#partial = job;
  }

  take(): SpeechJob | null {
    const next = this.#finals.shift() ?? this.#partial;
    if (next === this.#partial) this.#partial = null;
    return next;
  }

  /** Whoever waits gets nothing. */
  clear(): void {
    for (let job = this.take(); job; job = this.take()) job.answer(null);
  }
}
