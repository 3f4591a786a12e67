import { formatSeconds } from '../../shared/library/lengths.ts';
import { formatCountdown } from '../../shared/show/countdownText.ts';

/** "1:02" while time is left, from its end on "+0:00". */
export const overtimeCountdown = (endsAt: number, now: number) => formatCountdown(endsAt, now, { overtime: true });

/** "0:59", and "1:02:05" from an hour on. */
export const formatElapsed = (ms: number): string => formatSeconds(Math.floor(ms / 1000));

/** The time of day, with the word for its half ("AM") apart: empty where nobody says one. */
export function clockParts(at: number, locale: string): { time: string; period: string } {
  const parts = new Intl.DateTimeFormat(locale, { hour: 'numeric', minute: '2-digit' }).formatToParts(at);
  const [period, time] = [true, false].map((wanted) =>
    parts
      .filter(({ type }) => (type === 'dayPeriod') === wanted)
      .map(({ value }) => value)
      .join('')
      .trim(),
  );
  return { time: time ?? '', period: period ?? '' };
}
