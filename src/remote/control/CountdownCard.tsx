/*
 * Shows the running countdown with buttons to shift, pause and restart it. The text is worked out
 * anew from the end time and `now` at each drawing, so nothing counts down in here and the parent
 * has to pass a fresh `now`.
 */
import type { ApiState } from '../../shared/remote/apiState.ts';
import { shownEnd } from '../../shared/show/countdownText.ts';
import { Badge } from '../kit/Badge.tsx';
import { overtimeCountdown } from '../kit/times.ts';
import type { Remote } from '../screen/remote.ts';
import { useT } from '../texts/remoteT.ts';
import styles from './CountdownCard.module.css';

/** Nothing while no countdown is live. */
export function CountdownCard({ timers, remote, now }: { timers: ApiState['timers']; remote: Remote; now: number }) {
  const t = useT();
  const { countdownEndsAt: endsAt, countdownPausedLeft: pausedLeft } = timers;
  if (endsAt === null) return null;
  // Compared with null and not by truthiness, since a countdown paused with 0 left is paused too.
  const isPaused = pausedLeft !== null;
  const { text, over } = overtimeCountdown(shownEnd({ endsAt, pausedLeft }, now), now);
  // Running over outranks the pause: a countdown paused after its end has the look of `over`,
  // while the badge still says that it is paused.
  const look = over ? styles.over : isPaused ? styles.paused : '';

  // The pause button sends the action by name, chosen from the last state received, so a press
  // always asks for what its label says. The labels of the minute buttons begin with the visible
  // text, so that voice control finds them by what is read on the button.
  return (
    <section className="card" aria-label={t('control.countdown')}>
      <header className={styles.head}>
        <h2>{t('control.countdown')}</h2>
        {isPaused && <Badge>{t('control.paused')}</Badge>}
      </header>
      <p className={`${styles.time} ${look}`}>{text}</p>
      <div className={styles.buttons}>
        <button
          type="button"
          className="button"
          aria-label={`${t('control.minuteLess')} · ${t('control.minuteLessLabel')}`}
          onClick={() => remote.act('countdown-subtract')}
        >
          {t('control.minuteLess')}
        </button>
        <button
          type="button"
          className="button"
          aria-pressed={isPaused}
          onClick={() => remote.act(isPaused ? 'countdown-resume' : 'countdown-pause')}
        >
          {t(isPaused ? 'control.resume' : 'control.pause')}
        </button>
        <button
          type="button"
          className="button"
          aria-label={`${t('control.minuteMore')} · ${t('control.minuteMoreLabel')}`}
          onClick={() => remote.act('countdown-add')}
        >
          {t('control.minuteMore')}
        </button>
        <button type="button" className="button" onClick={() => remote.act('countdown-restart')}>
          {t('control.restart')}
        </button>
      </div>
    </section>
  );
}
