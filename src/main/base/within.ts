import type { Clock } from './clock.ts';

/** Work that is given up when it takes longer: its signal then aborts, which ends requests that were given it. */
export async function within<Result>(ms: number, clock: Clock, work: (signal: AbortSignal) => Promise<Result>): Promise<Result> {
  const limit = new AbortController();
  const stop = clock.after(ms, () => limit.abort(new Error(`No answer within ${ms / 1000} s`)));
  try {
    return await work(limit.signal);
  } finally {
    stop();
  }
}
