/*
 * Draws the bar with the program's version, its start time, the states of outputs, updates, model
 * and sync, and a button that opens the logs. The facts about the program come from the studio's
 * store. The status parts are components of their own and get no props from here.
 */
import { act, useStudio } from '../kit/studio.ts';
import { useT } from '../kit/useT.ts';
import styles from './StatusBar.module.css';
import { ModelStatus } from './statusBar/ModelStatus.tsx';
import { OutputRecovery } from './statusBar/OutputRecovery.tsx';
import { SyncStatus } from './statusBar/SyncStatus.tsx';
import { UpdateStatus } from './statusBar/UpdateStatus.tsx';

/** What the program does by itself, in words. */
export function StatusBar() {
  const t = useT();
  const app = useStudio(({ state }) => state?.app);
  // Without the state the whole bar is left out, the status parts too. A start time of null hides
  // only its own text; 0 would still be shown.
  if (!app) return null;

  return (
    <footer role="contentinfo" className={`bar ${styles.bar}`} data-pane tabIndex={-1} aria-label={t('statusBar.label')}>
      <span data-i18n-skip>Orvella {app.version}</span>
      <OutputRecovery />
      {app.startupMs !== null && (
        <span className={`cut ${styles.started}`} title={t('statusBar.startedInHint')}>
          {t('statusBar.startedIn', { ms: app.startupMs })}
        </span>
      )}
      <UpdateStatus />
      <ModelStatus />
      <SyncStatus />
      <button
        type="button"
        className={styles.log}
        title={t('statusBar.logFileHint', { path: app.logFile })}
        onClick={() => act(() => orv.app.openLogs())}
      >
        {t('statusBar.showLog')}
      </button>
    </footer>
  );
}
