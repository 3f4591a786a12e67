export const WAVE_BARS = 600;

/** From 0 to 100, from the start of a sound to its end. A short one repeats its peaks. */
export function toBars(peaks: readonly number[], count = WAVE_BARS): number[] {
  if (peaks.length === 0) return [];
  const startOf = (bar: number) => Math.floor((bar * peaks.length) / count);
  return Array.from({ length: count }, (_, bar) => {
    const loudest = Math.max(...peaks.slice(startOf(bar), Math.max(startOf(bar) + 1, startOf(bar + 1))));
    return Math.min(100, Math.round(loudest * 100));
  });
}
