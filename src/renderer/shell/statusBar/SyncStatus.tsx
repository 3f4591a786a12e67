/*
 * Shows the church's name with the state of syncing as a button for the team dialog, and a second
 * button to try again. The words come from syncText and the failed files from failedTransfers,
 * both worked out from the same cloud status. Retry is there when a file has failed, even if the
 * state is synced, and also when syncing is offline or stopped by an error.
 */
import { COMMANDS } from '../../../shared/app/commands.ts';
import { openingButton } from '../../kit/opening.ts';
import { act, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import styles from './SyncStatus.module.css';
import { failedTransfers, syncText } from './syncText.ts';

/**
 * A state without an entry gives undefined, which leaves the button its usual colour.
 */
const TONES: Readonly<Record<string, string>> = { offline: 'var(--error)', error: 'var(--error)', syncing: 'var(--warning)' };

/** How far the church has what is here; nothing while nobody is signed in. */
export function SyncStatus() {
  const t = useT();
  const cloud = useStudio(({ state }) => state?.cloud);
  if (!cloud || cloud.mode === 'local') return null;

  const { state, message } = cloud.sync;
  const failed = failedTransfers(cloud);
  // One line for the hint of the retry button, with files parted by semicolons; a file without a
  // reason has nothing after its colon.
  const list = failed.map(({ name, reason }) => `${name}: ${reason ?? ''}`).join('; ');
  return (
    <>
      <button
        type="button"
        className={`cut ${styles.sync}`}
        style={{ color: TONES[state] }}
        {...openingButton(t, { kind: 'team' }, message || t('statusBar.syncHint', { key: COMMANDS.team.keys[0] }))}
      >
        {t('statusBar.syncLine', { church: cloud.identity?.church.name || t('statusBar.church'), status: syncText(cloud, t) })}
      </button>
      {(failed.length > 0 || state === 'offline' || state === 'error') && (
        <button
          type="button"
          title={failed.length > 0 ? t('statusBar.failedList', { list }) : t('statusBar.retryHint')}
          aria-label={t('statusBar.retryHint')}
          onClick={() => act(() => orv.cloud.retryTransfers())}
        >
          {t('statusBar.retry')}
        </button>
      )}
    </>
  );
}
