/*
 * Shows the state of the remote link as a title bar chip that runs the remote command when
 * pressed. remoteText turns the two statuses into words and a colour, or into null when there is
 * nothing to tell.
 */
import type { Translator } from '../../../i18n/translator.ts';
import { COMMANDS } from '../../../shared/app/commands.ts';
import type { FollowStatus, RemoteStatus } from '../../../shared/remote/status.ts';
import { useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { runCommand } from '../runCommand.ts';
import styles from './RemoteChip.module.css';

/** Which computer this one follows, or how many remotes steer it. */
export function RemoteChip() {
  const t = useT();
  const follow = useStudio(({ state }) => state?.follow);
  const remote = useStudio(({ state }) => state?.remote);
  // Falsy until both statuses are there, so no chip is drawn before that.
  const chip = follow && remote && remoteText(t, follow, remote);
  if (!chip) return null;
  return (
    <button
      type="button"
      className={`button quiet ${styles.chip}`}
      style={{ color: chip.tone }}
      title={t('titleBar.remoteHint', { key: COMMANDS.remote.keys[0] })}
      onClick={() => runCommand('remote')}
    >
      <span className="cut">{chip.text}</span>
    </button>
  );
}

function remoteText(t: Translator, { state, leader, error }: FollowStatus, { running, connected }: RemoteStatus) {
  if (state === 'following') return { text: t('titleBar.following', { leader: leader ?? '' }), tone: 'var(--good)' };
  if (state === 'error') return { text: t('remotePanel.stopped', { error: error ?? '' }), tone: 'var(--error)' };
  // Following and error have returned by now, so whatever else is not off counts as reconnecting.
  if (state !== 'off') return { text: t('titleBar.reconnecting', { leader: leader ?? '' }), tone: 'var(--warning)' };
  // The count shows only while this computer follows nobody. Running with 0 connected still gives
  // a chip, and an undefined tone sets no colour of its own.
  return running ? { text: t('titleBar.remoteOn', { count: connected }), tone: undefined } : null;
}
