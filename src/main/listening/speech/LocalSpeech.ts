import type { Settings } from '../../../shared/library/settings.ts';

export interface Transcript {
  text: string;
  /** How long it took. */
  ms: number;
}

/** The speech engine of this computer, as listening uses it. */
export interface LocalSpeech {
  /** The name of the model that runs. */
  readonly model: string | null;
  /** Why it does not hear, for the operator. */
  readonly error: string | null;
  /** When listening starts, also after the cloud has failed. */
  start(choice: Settings['ai.model']): void;
  /** While it runs, after every change of the settings; it goes on without a gap. */
  choose(choice: Settings['ai.model']): void;
  stop(): void;
  /** One channel at 16 kHz. Null when a newer piece took the place of an unfinished one, or when nothing hears. */
  transcribe(pcm: Float32Array, final: boolean): Promise<Transcript | null>;
}
