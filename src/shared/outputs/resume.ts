import type { VideoTransport } from '../show/layers.ts';

/** A clip that has run for less starts at its beginning. */
export const RESUME_MIN_S = 0.5;

/** In seconds of the file. */
export interface ClipTiming {
  inS: number;
  /** Null plays to the end. */
  outS: number | null;
  mode: 'once' | 'stop' | 'loop';
}

/** Where a clip would be that began `elapsedS` ago, for a page that opens in the middle of it; null lets it begin. */
export function mediaResumeAt({ inS, outS, mode }: ClipTiming, elapsedS: number, durationS: number): { at: number; ended: boolean } | null {
  if (!Number.isFinite(elapsedS) || elapsedS < RESUME_MIN_S) return null;
  // A stream has no length.
  const span = (outS ?? (Number.isFinite(durationS) ? durationS : Infinity)) - inS;
  if (span <= 0) return null;
  if (mode === 'loop') return { at: inS + (elapsedS % span), ended: false };
  return { at: inS + Math.min(elapsedS, span), ended: elapsedS >= span };
}

/** How many seconds of a clip have played at `now`, counted from its in point. Both may be unknown: then it begins. */
export function elapsedSince(
  inS: number,
  { startedAt, transport }: { startedAt?: number | undefined; transport?: VideoTransport | undefined },
  now: number,
): number {
  if (transport) return Math.max(0, transport.at - inS + (transport.paused ? 0 : (now - transport.since) / 1000));
  return startedAt === undefined ? 0 : Math.max(0, (now - startedAt) / 1000);
}
