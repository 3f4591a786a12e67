/*
 * A button that shows and switches the setting for video in the monitors. The press goes to
 * toggleMonitorVideo, and the look follows the stored setting, not the press.
 */
import { COMMANDS } from '../../../shared/app/commands.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { toggleMonitorVideo } from '../toggleMonitorVideo.ts';
import styles from './status.module.css';

/** Whether videos play in the monitors; their outputs go on either way. */
export function MonitorToggle() {
  const t = useT();
  // Counts as on until the state has come; a stored false is kept, as ?? replaces only null and
  // undefined.
  const on = useStudio(({ state }) => state?.settings['workspace.monitorVideo'] ?? true);
  return (
    <button
      type="button"
      className={`button quiet icon-only ${styles.monitorToggle}`}
      aria-pressed={on}
      aria-label={t('live.monitorVideo')}
      title={t(on ? 'live.monitorVideoOnHint' : 'live.monitorVideoOffHint', { key: COMMANDS.monitorVideo.keys[0] })}
      onClick={toggleMonitorVideo}
    >
      <Icon name={on ? 'video' : 'image'} />
    </button>
  );
}
