import { addDays, validZone, weekday, zonedDate, zonedInstant } from './zones.ts';

/** The times at which a schedule plays, on the clocks of its zone. */
export interface ScheduleTime {
  /** The first date. */
  date: string;
  time: string;
  timeZone: string;
  repeat: 'once' | 'daily' | 'weekly' | 'days';
  /** For `days`: 0 is Sunday. */
  days: number[];
  /** The last date. */
  until: string | null;
}

const DAY_MS = 86_400_000;

/** More than a year, so that every rule that plays again is found. */
const MAX_DATES = 400;

export function playsOn(when: ScheduleTime, date: string): boolean {
  if (date < when.date || date > lastDate(when)) return false;
  if (when.repeat === 'weekly') return weekday(date) === weekday(when.date);
  return when.repeat !== 'days' || when.days.includes(weekday(date));
}

/** The first time after that moment; null when it does not play again. */
export function nextOccurrence(when: ScheduleTime, after: number): number | null {
  if (!validZone(when.timeZone)) return null;
  // A skipped hour can carry the time of one date into the next.
  let date = addDays(zonedDate(after, when.timeZone), -1);
  if (date < when.date) date = when.date;
  for (let looked = 0; looked < MAX_DATES && date <= lastDate(when); looked++) {
    const at = playsOn(when, date) ? zonedInstant(date, when.time, when.timeZone) : null;
    if (at !== null && at > after) return at;
    date = addDays(date, 1);
  }
  return null;
}

/** After `from`, up to `to` and with it. */
export function occurrencesBetween(when: ScheduleTime, from: number, to: number, limit = 50): number[] {
  const times: number[] = [];
  for (let at = nextOccurrence(when, from); at !== null && at <= to && times.length < limit; at = nextOccurrence(when, at)) times.push(at);
  return times;
}

/** The last time after `from`, up to `to` and with it; null when there was none. */
export function lastOccurrence(when: ScheduleTime, from: number, to: number): number | null {
  // What still plays has done so within the last week, however long nobody has looked.
  const recent = Math.max(from, to - 8 * DAY_MS);
  return occurrencesBetween(when, recent, to).at(-1) ?? (recent > from ? (occurrencesBetween(when, from, recent).at(-1) ?? null) : null);
}

const lastDate = ({ date, repeat, until }: ScheduleTime): string => (repeat === 'once' ? date : (until ?? '9999-12-31'));
