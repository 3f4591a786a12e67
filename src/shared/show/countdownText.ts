import { formatSeconds, pad } from '../library/lengths.ts';
import { countdownEnd } from './countdownEnd.ts';

/** A countdown reads 0:01 until it is over; then it stands at 0:00, or with `overtime` tells how long it has been over. */
export function formatCountdown(
  endsAt: number,
  now: number,
  { padMinutes = false, overtime = false } = {},
): { text: string; over: boolean } {
  const leftMs = endsAt - now;
  const over = leftMs <= 0;
  const seconds = over ? Math.floor(-leftMs / 1000) : Math.ceil(leftMs / 1000);
  const text = formatSeconds(over && !overtime ? 0 : seconds, { padMinutes });
  return { text: over && overtime ? `+${text}` : text, over };
}

/** A paused countdown stands still: its end moves on with the time. */
export const shownEnd = ({ endsAt, pausedLeft }: { endsAt: number; pausedLeft?: number | null }, now: number): number =>
  typeof pausedLeft === 'number' ? now + pausedLeft : endsAt;

const FIVE_MINUTES_MS = 5 * 60_000;

/** A time of day for a countdown: in a quarter of an hour, on the next five minutes. */
export function suggestedUntil(now: number): string {
  const time = new Date(Math.ceil((now + 3 * FIVE_MINUTES_MS) / FIVE_MINUTES_MS) * FIVE_MINUTES_MS);
  return `${pad(time.getHours())}:${pad(time.getMinutes())}`;
}

/** Whether a countdown to a time of day is over from the start. */
export const untilHasPassed = (time: string, now: number): boolean => countdownEnd('until', time, 0, now) <= now;
