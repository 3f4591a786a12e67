import type { Clock } from '../base/clock.ts';

const WITHIN_MS = 60_000;

/** Brings back a page whose process has ended: at once, but no more than three times a minute. */
export function revival(clock: Clock, bringBack: () => void): () => void {
  let lastThree: number[] = Array(3).fill(Number.NEGATIVE_INFINITY);
  return () => {
    const [oldest = 0, ...others] = lastThree;
    const at = Math.max(clock.now(), oldest + WITHIN_MS);
    lastThree = [...others, at];
    clock.after(at - clock.now(), bringBack);
  };
}
