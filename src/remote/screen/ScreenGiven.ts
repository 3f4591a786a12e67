import type { ApiState } from '../../shared/remote/apiState.ts';
import type { ReadingLanguage } from '../../shared/remote/remoteMessages.ts';
import type { ShownCaption } from '../kit/captions.ts';
import type { Remote } from './remote.ts';

/** What a view takes its own part of. */
export interface ScreenGiven {
  /** The newest one, also while the connection is lost. */
  state: ApiState;
  remote: Remote;
  /** The presenting computer's time, each second anew. */
  now: number;
  /** By how many semitones this phone moves each song, by the keys of `liveKey`. */
  transpose: Readonly<Record<string, number>>;
  onTranspose(song: string, semitones: number): void;
  captions: {
    on: boolean;
    lines: readonly ShownCaption[];
    language: ReadingLanguage;
    choices: readonly ReadingLanguage[];
    /** In pixels. */
    size: number;
    onLanguage(language: ReadingLanguage): void;
    onSize(size: number): void;
  };
}
