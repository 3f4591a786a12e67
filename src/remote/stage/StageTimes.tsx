/*
 * Draws the three time tiles of the stage view: the clock, how long the service has run, and a
 * countdown or the wait for the next slide. Each is worked out from the same `now`, so they agree
 * with each other, and they move on only when the caller passes a later one.
 */
import type { ApiState } from '../../shared/remote/apiState.ts';
import { shownEnd } from '../../shared/show/countdownText.ts';
import { clockParts, formatElapsed, overtimeCountdown } from '../kit/times.ts';
import { formatLocale, type PhoneTranslator, useT } from '../texts/remoteT.ts';
import styles from './StageTimes.module.css';

const NONE = '–';

interface TileGiven {
  label: string;
  value: string;
  /** Small, after the value. */
  suffix?: string;
  tone?: 'amber' | 'rose' | 'violet';
}

export function StageTimes({ timers, now }: { timers: ApiState['timers']; now: number }) {
  const t = useT();
  const { time, period } = clockParts(now, formatLocale(t));
  const { serviceStartedAt: startedAt } = timers;
  return (
    <div className={styles.times}>
      <StageTile label={t('stage.clock')} value={time} suffix={period} />
      <StageTile label={t('stage.service')} value={startedAt === null ? NONE : formatElapsed(now - startedAt)} />
      <StageTile {...timeLeft(t, timers, now)} />
    </div>
  );
}

/** Until a countdown ends, else until the next slide comes by itself. */
function timeLeft(t: PhoneTranslator, timers: ApiState['timers'], now: number): TileGiven {
  const { countdownEndsAt: endsAt, countdownPausedLeft: pausedLeft, nextAdvanceAt } = timers;
  // A set end is enough to win over the automatic advance: a countdown that is over still holds
  // the tile, in rose instead of amber.
  if (endsAt !== null) {
    const { text, over } = overtimeCountdown(shownEnd({ endsAt, pausedLeft }, now), now);
    return { label: t(pausedLeft === null ? 'stage.countdown' : 'stage.countdownPaused'), value: text, tone: over ? 'rose' : 'amber' };
  }
  // An advance whose moment has come no longer counts: with `nextAdvanceAt` equal to `now` the
  // tile falls through to the dash.
  if (nextAdvanceAt !== null && nextAdvanceAt > now) {
    return { label: t('stage.advance'), value: overtimeCountdown(nextAdvanceAt, now).text, tone: 'violet' };
  }
  return { label: t('stage.countdown'), value: NONE };
}

const StageTile = ({ label, value, suffix, tone }: TileGiven) => (
  <div className={styles.tile}>
    <h2 className="cut">{label}</h2>
    <p className={`cut ${tone ? styles[tone] : ''}`}>
      {value}
      {suffix && <small> {suffix}</small>}
    </p>
  </div>
);
