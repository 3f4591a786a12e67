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
