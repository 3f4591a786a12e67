import type { Detection, VerseDetection } from './detections.ts';
import type { MicSource, MicState } from './microphone.ts';
import type { SpeechModelOffer, SpeechModelStatus } from './speechModels.ts';

/** Where listening stands; the last three fall back to `listening` after a while. */
export type ListeningPhase = 'off' | 'error' | 'paused' | 'listening' | 'detected' | 'review' | 'projected';

/** For how long something that was found shows as the phase. */
export const PHASE_MS = 30_000;

/** A Bible version that the preacher named. */
export interface PreacherVersion {
  abbreviation: string;
  name: string;
  /** This computer has it. */
  available: boolean;
}

/** What listens and what it has heard. Times are in ms since 1970. */
export interface EngineStatus {
  listening: boolean;
  /** This computer, or the cloud. */
  engine: 'whisper' | 'deepgram' | null;
  model: string | null;
  /** Listening was started for the cloud. */
  cloud: boolean;
  /** Whether the church's own keys of these services are there. */
  keys: { anthropic: boolean; deepgram: boolean };
  /** What the maker's own service offers in their place. */
  hosted: { claude: boolean; listen: boolean };
  error: string | null;
  /** How long this computer took for the last words. */
  lastLatencyMs: number | null;
  /** The words that were heard last. */
  hearing: string;
  /** The singers are followed. */
  following: boolean;
  preacherVersion: PreacherVersion | null;
  paused: boolean;
  /** Auto mode is held: by the operator's button, or because he changed Live himself. */
  held: 'operator' | 'manual' | null;
  last: Detection | null;
  /** What the engine itself has put into Preview, in words. */
  previewCandidate: string | null;
  phase: ListeningPhase;
  phaseAt: number | null;
  /** The verses that were heard lately, the newest first. */
  detections: VerseDetection[];
}

/** The same with what belongs to this computer. */
export interface AiStatus extends EngineStatus {
  /** Why verses are found only when they are named; null while those that are quoted are found as well. */
  versesError: string | null;
  mics: Partial<Record<MicSource, MicState>>;
  models: SpeechModelStatus[];
  modelOffer: SpeechModelOffer | null;
  /** Where downloaded models lie. */
  modelsFolder: string;
}
