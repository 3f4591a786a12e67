/*
 * Draws one button from the broadcast part of the studio's state: the words tell whether the
 * stream is on air, for how long and, once there are stats, to how many viewers. A recording adds
 * its own running time beside them, with or without a stream.
 */
import { COMMANDS } from '../../../shared/app/commands.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { openingButton } from '../../kit/opening.ts';
import { useStudio } from '../../kit/studio.ts';
import { useNow } from '../../kit/useNow.ts';
import { useT } from '../../kit/useT.ts';
import styles from './ProductionBar.module.css';
import { airTime } from './runTime.ts';

/** How the stream and the recording fare; they are started and stopped in the dialog that it opens. */
export function BroadcastButton() {
  const t = useT();
  const broadcast = useStudio(({ state }) => state?.broadcast);
  // Stands before the early return because React needs the same hooks in each render.
  const now = useNow(Boolean(broadcast?.live || broadcast?.recording));
  if (!broadcast) return null;

  const { live, recording, error } = broadcast;
  // Without a stream this is not a string, which words() takes as not on air; a stream that has
  // just begun gives "0:00", which still counts as true.
  const time = live && airTime(live.since, now);
  const words = () => {
    if (!time) return t('production.goLive');
    return live.stats ? t('production.onAirViewers', { time, count: live.stats.viewers }) : t('production.onAir', { time });
  };
  return (
    <button
      type="button"
      className={`button large quiet ${styles.broadcast}`}
      data-live={live !== null}
      data-failed={error !== null}
      {...openingButton(t, { kind: 'broadcast' }, error ?? t('production.goLiveHint', { key: COMMANDS.broadcast.keys[0] }))}
    >
      <Icon name="broadcast" />
      {words()}
      {recording && (
        <span className={styles.recording}>
          <Icon name="record" />
          {t('production.recording', { time: airTime(recording.since, now) })}
        </span>
      )}
    </button>
  );
}
