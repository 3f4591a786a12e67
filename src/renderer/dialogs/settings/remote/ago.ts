/*
 * Turns the time since a moment into short words in the translator's language.
 */
import type { Translator } from '../../../../i18n/translator.ts';

const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** "5 min. ago"; from a day on the date. */
export function ago(t: Translator, iso: string | null, now: number): string {
  if (iso === null) return t('remotePanel.never');
  const then = new Date(iso);
  const seconds = Math.round((now - then.getTime()) / 1000);
  // A moment in the future gives negative seconds and ends here too.
  if (seconds < 90) return t('remotePanel.justNow');
  if (seconds >= DAY) return then.toLocaleDateString(t.locale);
  const phrase = new Intl.RelativeTimeFormat(t.locale, { style: 'short' });
  // The unit is chosen before rounding, so 3599 seconds are 60 minutes, not 1 hour. Minus means
  // the past.
  return seconds < HOUR ? phrase.format(-Math.round(seconds / MINUTE), 'minute') : phrase.format(-Math.round(seconds / HOUR), 'hour');
}
