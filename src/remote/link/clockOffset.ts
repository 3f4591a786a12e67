const CLOCK_SAMPLES = 20;
const CLOCK_WINDOW_MS = 5 * 60_000;

/** How far the presenting computer's clock is ahead of this phone's, as seen once. */
export interface ClockSample {
  offsetMs: number;
  /** How long the question and its answer took; infinite for a time that came unasked, with a state. */
  roundTripMs: number;
  /** By this phone's clock. */
  at: number;
}

/** `now` is what the computer answered to a question of that moment. */
export function pingSample(sentAt: number, heardAt: number, now: number): ClockSample {
  const roundTripMs = Math.max(0, heardAt - sentAt);
  return { offsetMs: Math.round(now - (sentAt + roundTripMs / 2)), roundTripMs, at: heardAt };
}

export const pushSample = (heardAt: number, now: number): ClockSample => ({
  offsetMs: Math.round(now - heardAt),
  roundTripMs: Number.POSITIVE_INFINITY,
  at: heardAt,
});

export const withSample = (samples: readonly ClockSample[], sample: ClockSample): ClockSample[] =>
  [...samples, sample].slice(-CLOCK_SAMPLES);

/** The quickest answer of the last minutes is the most exact one; among equals the latest counts. */
export function estimateOffset(samples: readonly ClockSample[], now: number): number {
  const recent = samples.filter(({ at }) => now - at <= CLOCK_WINDOW_MS);
  const latestFirst = (a: ClockSample, b: ClockSample) => b.at - a.at;
  const [best] =
    recent.length > 0
      ? recent.sort((a, b) => (a.roundTripMs === b.roundTripMs ? latestFirst(a, b) : a.roundTripMs - b.roundTripMs))
      : [...samples].sort(latestFirst);
  return best?.offsetMs ?? 0;
}
