/*
 * Shows how long the service has run, from the start time kept in the show, and asks for that
 * timer to be reset on a click.
 */
import { Icon } from '../../kit/look/Icon.tsx';
import { act, useStudio } from '../../kit/studio.ts';
import { useNow } from '../../kit/useNow.ts';
import { useT } from '../../kit/useT.ts';
import styles from './ProductionBar.module.css';
import { serviceTime } from './runTime.ts';

export function ServiceTimer() {
  const t = useT();
  const startedAt = useStudio(({ show }) => show?.serviceStartedAt ?? null);
  const now = useNow(startedAt !== null);
  // Without a start, now stands in for it, so the difference is nothing and the button shows
  // 0:00:00.
  const time = serviceTime(startedAt ?? now, now);
  return (
    <button
      type="button"
      className={`button large quiet ${styles.timer}`}
      aria-label={startedAt === null ? t('production.timerIdleLabel') : t('production.timerLabel', { time })}
      title={t(startedAt === null ? 'production.timerIdleHint' : 'production.timerHint')}
      onClick={() => act(() => orv.show.resetServiceTimer())}
    >
      <Icon name="clock" />
      {time}
    </button>
  );
}
