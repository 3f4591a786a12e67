import { cleanText, partOf } from '../library/cleaning.ts';

/** The sound that the studio sends on: one channel of 32-bit floats, this many a second. */
export const AUDIO_RATE = 16_000;
/** Samples a message, 100 ms. */
export const AUDIO_CHUNK = 1600;

/** The preacher's microphone, and that of the singers. */
export const MIC_SOURCES = ['sermon', 'worship'] as const;
export type MicSource = (typeof MIC_SOURCES)[number];

/** How the studio fares with a microphone. */
export interface MicState {
  ok: boolean;
  /** The device's name; null when none was opened. */
  label: string | null;
  /** Why it is not ok, for the operator. */
  error?: string;
}

/** As the studio reports it. */
export function cleanMicState(raw: unknown): MicState {
  const { ok, label, error } = partOf(raw);
  const state: MicState = { ok: ok === true, label: typeof label === 'string' ? cleanText(label, 120) : null };
  return typeof error === 'string' ? { ...state, error: cleanText(error, 300) } : state;
}
