import { availableParallelism, loadavg } from 'node:os';
import type { Whisper } from '@napi-rs/whisper';
import { AUDIO_RATE } from '../../../shared/listening/microphone.ts';
import type { Transcript } from './LocalSpeech.ts';

type Package = typeof import('@napi-rs/whisper');

/** Shorter sound is left out by the model, and a single word is that short. */
const LEAST_SAMPLES = 1.5 * AUDIO_RATE;

/** The model looks at sound in steps of so many samples, and at 30 seconds unless it is told that there is less. */
const STEP_SAMPLES = 320;
const MAX_STEPS = 1500;
/** With less room than that it says short pieces again and again, which can take it a minute. */
const LEAST_STEPS = 384;
const STEPS_AFTER = 64;
/** For a finished sentence that it has said twice all the same. With so much room it ends, but hears short pieces less well. */
const MORE_STEPS = 192;
const SAID_TWICE = /([^.!?]{20,}[.!?])[\s"]+\1/;

/** Of the model, which are parts of words. Nobody speaks faster, so whatever is longer repeats itself. */
const TOKENS_PER_SECOND = 8;
const TOKENS_BESIDES = 16;

/**
 * How references are to be written, and names that are heard wrong without it. The end is an ordinary sentence on purpose: after a verse the
 * model hears more verses in hiss and organ chords.
 */
const PROMPT = [
  'Today from Habakkuk 2 verse 4, Philemon 1 verse 6, Zephaniah 3 verse 17, Colossians 3 verse 23, Ecclesiastes 3 verse 1,',
  'Malachi 3 verse 10, Nehemiah 8 verse 10, Obadiah, Haggai and Philippians 4 verse 13. Please open your Bibles with me.',
].join(' ');

/** Turns speech into text. It lives in a process of its own, because a call blocks until it is done and a damaged model can end the process. */
export class SpeechModel {
  #package: Package | null = null;
  #whisper: Whisper | null = null;

  /** Is never answered: whoever asks hears at once when the process ends. */
  life(): Promise<never> {
    return new Promise(() => {});
  }

  /** Fails on computers for which there is no speech engine. */
  async prepare(): Promise<void> {
    this.#package = await import('@napi-rs/whisper');
  }

  /** Answers how many ms the first use took, which is slower than all others. */
  load(path: string): number {
    if (!this.#package) throw new Error('The speech engine is not ready');
    this.#whisper = new this.#package.Whisper(path, { useGpu: true });
    return this.transcribe(new Float32Array(AUDIO_RATE)).ms;
  }

  transcribe(pcm: Float32Array): Transcript {
    if (!this.#package || !this.#whisper) throw new Error('The speech engine is not ready');
    const startedAt = performance.now();
    const sound = new Float32Array(Math.max(pcm.length, LEAST_SAMPLES));
    sound.set(pcm);
    const steps = Math.max(LEAST_STEPS, Math.ceil(sound.length / STEP_SAMPLES) + STEPS_AFTER);
    const heard = this.#hear(this.#package, this.#whisper, sound, steps);
    const text = SAID_TWICE.test(heard) ? this.#hear(this.#package, this.#whisper, sound, steps + MORE_STEPS) : heard;
    return { text, ms: Math.round(performance.now() - startedAt) };
  }

  #hear({ WhisperFullParams, WhisperSamplingStrategy }: Package, whisper: Whisper, sound: Float32Array, steps: number): string {
    const options = new WhisperFullParams(WhisperSamplingStrategy.Greedy);
    options.language = 'en';
    options.translate = false;
    options.noTimestamps = true;
    options.printProgress = false;
    options.printRealtime = false;
    options.printTimestamps = false;
    options.initialPrompt = PROMPT;
    options.audioCtx = Math.min(MAX_STEPS, steps);
    options.maxTokens = Math.ceil((sound.length / AUDIO_RATE) * TOKENS_PER_SECOND) + TOKENS_BESIDES;
    options.nThreads = threadsNow();
    return whisper.full(options, sound).trim();
  }
}

/**
 * Half the cores at most: the screens need the others. The threads wait for each other at every step, so that on a busy computer a few are ten
 * times as fast as many.
 */
function threadsNow(): number {
  const cores = availableParallelism();
  const [load = 0] = loadavg();
  const half = Math.max(1, Math.floor(cores / 2));
  return Math.min(half, Math.max(2, Math.floor(cores - load)));
}
