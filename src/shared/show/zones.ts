/** What the clocks of a time zone show. */
export interface WallClock {
  year: number;
  /** 1 to 12. */
  month: number;
  day: number;
  hour: number;
  minute: number;
  second: number;
  /** 0 is Sunday. */
  weekday: number;
}

const DAY_MS = 86_400_000;

/** Making one takes as long as fifty readings of the clock. */
const formatters = new Map<string, Intl.DateTimeFormat>();

/** Fails for a zone that the platform does not know. */
function formatterOf(zone: string): Intl.DateTimeFormat {
  const made = formatters.get(zone);
  if (made) return made;
  const formatter = new Intl.DateTimeFormat('en-US', {
    timeZone: zone,
    hourCycle: 'h23',
    year: 'numeric',
    month: 'numeric',
    day: 'numeric',
    hour: 'numeric',
    minute: 'numeric',
    second: 'numeric',
  });
  formatters.set(zone, formatter);
  return formatter;
}

export function validZone(zone: string): boolean {
  try {
    formatterOf(zone);
    return true;
  } catch {
    return false;
  }
}

export function wallClock(at: number, zone: string): WallClock {
  const numbers = formatterOf(zone).format(at).match(/\d+/g) ?? [];
  const [month = 0, day = 0, year = 0, hour = 0, minute = 0, second = 0] = numbers.map(Number);
  return { year, month, day, hour, minute, second, weekday: new Date(Date.UTC(year, month - 1, day)).getUTCDay() };
}

/** Clocks are put forward and back on a quarter of an hour. */
const QUARTER_MS = 900_000;

/** By zone and quarter of an hour: the next times of all schedules ask for the same ones every minute. */
const offsets = new Map<string, number>();
const MAX_OFFSETS = 10_000;

/** Milliseconds that the zone is ahead of UTC at that moment. */
export function zoneOffset(at: number, zone: string): number {
  const quarter = Math.floor(at / QUARTER_MS);
  const key = `${quarter} ${zone}`;
  const known = offsets.get(key);
  if (known !== undefined) return known;
  const { year, month, day, hour, minute, second } = wallClock(quarter * QUARTER_MS, zone);
  const offset = Date.UTC(year, month - 1, day, hour, minute, second) - quarter * QUARTER_MS;
  if (offsets.size >= MAX_OFFSETS) offsets.clear();
  offsets.set(key, offset);
  return offset;
}

/**
 * When the zone's clocks show that date and time. An hour that comes twice counts as the first; one that is skipped is read
 * by the clock as it was before the change: 02:30 is then 03:30.
 */
export function zonedInstant(date: string, time: string, zone: string): number {
  const wanted = Date.parse(`${date}T${time}Z`);
  const before = wanted - zoneOffset(wanted - DAY_MS / 2, zone);
  const after = wanted - zoneOffset(wanted + DAY_MS / 2, zone);
  const shown = [before, after].filter((at) => at + zoneOffset(at, zone) === wanted);
  return shown.length > 0 ? Math.min(...shown) : before;
}

/** Dates are written like 2026-03-29, so that they compare as texts. */
export const zonedDate = (at: number, zone: string): string => dateOf(at + zoneOffset(at, zone));

export const addDays = (date: string, days: number): string => dateOf(Date.parse(date) + days * DAY_MS);

/** 0 is Sunday. */
export const weekday = (date: string): number => new Date(date).getUTCDay();

const dateOf = (utc: number): string => new Date(utc).toISOString().slice(0, 10);
