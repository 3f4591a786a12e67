const RETRY_BACKOFF = { baseMs: 500, maxMs: 10_000, jitter: 0.3 };

/** How long to wait before that attempt, counted from 0. Phones that lost the same computer do not all come back at one moment. */
export function backoffDelay(attempt: number, random: number, { baseMs, maxMs, jitter } = RETRY_BACKOFF): number {
  const nominal = Math.min(maxMs, baseMs * 2 ** Math.min(attempt, 30));
  return Math.round(nominal * (1 - jitter * random));
}
