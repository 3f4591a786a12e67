import type { Settings } from '../library/settings.ts';
import type { SpeechModelKind, SpeechModelOffer } from './speechModels.ts';

/** A speech model as its makers publish it. */
export interface WhisperModel {
  kind: SpeechModelKind;
  file: string;
  /** For the studio and the log. */
  name: string;
  /** In bytes: by it a whole file is known. */
  size: number;
  sha256: string;
}

export type WhisperModels = Readonly<Record<SpeechModelKind, WhisperModel>>;

export const WHISPER_MODELS: WhisperModels = {
  fast: {
    kind: 'fast',
    file: 'ggml-base.en.bin',
    name: 'base.en',
    size: 147_964_211,
    sha256: 'a03779c86df3323075f5e796cb2ce5029f00ec8869eee3fdfb897afe36c6d002',
  },
  accurate: {
    kind: 'accurate',
    file: 'ggml-large-v3-turbo-q5_0.bin',
    name: 'large-v3-turbo',
    size: 574_041_195,
    sha256: '394221709cd5ad1f40c46e6031ca61bce88931e6e088c188294c6d5a55ffa7e2',
  },
};

type Choice = Settings['ai.model'];

/** The one that the operator's choice asks for. */
export const wantedModel = (choice: Choice): SpeechModelKind => (choice === 'fast' ? 'fast' : 'accurate');

/** The best one for his choice of those that are here; null when nothing can run. */
export function pickModel(choice: Choice, isHere: (kind: SpeechModelKind) => boolean): SpeechModelKind | null {
  const wanted = wantedModel(choice);
  if (isHere(wanted)) return wanted;
  return isHere('fast') ? 'fast' : null;
}

export interface OfferNeeds {
  models: WhisperModels;
  choice: Choice;
  /** Something is to be heard. */
  isListening: boolean;
  isHere(kind: SpeechModelKind): boolean;
  isDownloading(kind: SpeechModelKind): boolean;
  /** What the operator has put away. */
  dismissed: ReadonlySet<SpeechModelKind>;
}

/** The download to be offered to the operator, if any. */
export function modelOffer({ models, choice, isListening, isHere, isDownloading, dismissed }: OfferNeeds): SpeechModelOffer | null {
  const kind = wantedModel(choice);
  if (isHere(kind) || isDownloading(kind) || dismissed.has(kind)) return null;
  // Who chooses the accurate one wants it before he listens.
  if (!isListening && choice !== 'accurate') return null;
  const { name, size } = models[kind];
  const meanwhile = pickModel(choice, isHere);
  return { kind, name, size, blocking: meanwhile === null, meanwhile };
}
