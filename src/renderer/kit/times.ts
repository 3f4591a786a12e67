import type { Translator } from '../../i18n/translator.ts';
import { formatMinutes, formatSeconds } from '../../shared/library/lengths.ts';
import type { Settings } from '../../shared/library/settings.ts';
import { timeOfDay } from '../drawing/timeOfDay.ts';
import { getT } from './useT.ts';

const DAY = { weekday: 'short', day: 'numeric', month: 'short' } as const;
const TWO_DIGITS = { hour: '2-digit', minute: '2-digit' } as const;

/** "2.5", for a field that takes it back; empty for null. */
export const seconds = (ms: number | null): string => (ms === null ? '' : (ms / 1000).toFixed(1));

/** "2.5" or "2,5". */
export const secondsText = (ms: number, t: Translator): string =>
  (ms / 1000).toLocaleString(t.locale, { minimumFractionDigits: 1, maximumFractionDigits: 1 });

/** The length of a film or a sound, "75:03"; empty when it is not known. */
export const formatDuration = (ms: number | null): string => (ms ? formatMinutes(ms / 1000) : '');

/** The same for a length in seconds. */
export const duration = (length: number | null): string => formatDuration(length && length * 1000);

/** What a running clock shows: "02:09", and "1:02:09" from an hour on. */
export const clockOf = (ms: number): string => formatSeconds(Math.floor(ms / 1000), { padMinutes: true });

/** "9:30 AM" or "09:30". */
export const time = (locale: string, at: number): string => new Date(at).toLocaleTimeString(locale, { hour: 'numeric', minute: '2-digit' });

/** "Sun, 14 Jun 2026" */
export const day = (locale: string, at: number): string => new Date(at).toLocaleDateString(locale, { ...DAY, year: 'numeric' });

/** "Sun, 14 Jun 2026, 09:30" */
export const backupDate = (locale: string, iso: string): string =>
  new Date(iso).toLocaleString(locale, { ...DAY, year: 'numeric', ...TWO_DIGITS });

/** The time of what was today; of anything else the date. */
export function when(at: number, locale: string, clock: Settings['clock.format']): string {
  const date = new Date(at);
  if (date.toDateString() !== new Date().toDateString()) return date.toLocaleDateString(locale, { day: 'numeric', month: 'short' });
  return timeOfDay(at, clock, locale);
}

/** "Sun, 14 Jun, 09:30" */
export const whenText = (at: number, t = getT()): string => new Date(at).toLocaleString(t.locale, { ...DAY, ...TWO_DIGITS });

/** Sunday first, as schedules count the days of a week. */
export function weekdayNames(t = getT()): string[] {
  const sunday = Date.UTC(2026, 9, 11, 12);
  return Array.from({ length: 7 }, (_, n) =>
    new Date(sunday + n * 86_400_000).toLocaleDateString(t.locale, { weekday: 'short', timeZone: 'UTC' }),
  );
}
