import { pad } from './lengths.ts';

/** "9:30", "23:59". */
export const isTimeOfDay = (text: string): boolean => /^([01]?\d|2[0-3]):[0-5]\d$/.test(text);

/** When each item starts, as "09:05"; null for all of a service without a start. */
export function itemTimes(startsAt: string | null, items: readonly { durationSec: number | null }[]): (string | null)[] {
  let elapsedSec = 0;
  return items.map(({ durationSec }) => {
    const time = startsAt === null ? null : addClock(startsAt, elapsedSec);
    elapsedSec += durationSec ?? 0;
    return time;
  });
}

/** The clock so many seconds later, past midnight too; null when the start is no time. */
export function addClock(start: string, seconds: number): string | null {
  const [, hour, minute] = /^(\d{1,2}):(\d{2})$/.exec(start) ?? [];
  if (!hour) return null;
  const minutes = (Number(hour) * 60 + Number(minute) + Math.floor(seconds / 60)) % (24 * 60);
  return `${pad(Math.floor(minutes / 60))}:${pad(minutes % 60)}`;
}
