import styles from './StatusBar.module.css';
import { useStudio } from './studio.ts';
import { useT } from './useT.ts';

export function StatusBar() {
  const t = useT();
  const app = useStudio(({ state }) => state?.app);
  if (!app) return null;

  return (
    <footer role="contentinfo" className={`bar ${styles.bar}`} data-pane tabIndex={-1} aria-label={t('statusBar.label')}>
      <span>Orvella {app.version}</span>
      {app.startupMs !== null && <span title={t('statusBar.startedInHint')}>{t('statusBar.startedIn', { ms: app.startupMs })}</span>}
      <span className={`cut ${styles.log}`}>{t('statusBar.logFileHint', { path: app.logFile })}</span>
    </footer>
  );
}
