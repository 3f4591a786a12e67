import { LivePane } from '../live/LivePane.tsx';
import { ProductionBar } from '../live/ProductionBar.tsx';
import { TextPane } from '../live/TextPane.tsx';
import styles from './App.module.css';
import { StatusBar } from './StatusBar.tsx';
import { setError, setNotice, useStudio } from './studio.ts';
import { TitleBar } from './TitleBar.tsx';
import { Toast } from './Toast.tsx';
import { useShortcuts } from './useShortcuts.ts';
import { useDocumentLanguage, useT } from './useT.ts';

export function App() {
  const t = useT();
  const started = useStudio(({ state }) => state !== null);
  const error = useStudio((studio) => studio.error);
  const notice = useStudio((studio) => studio.notice);
  useShortcuts();
  useDocumentLanguage();

  if (!started) {
    return (
      <p className={`empty ${styles.starting}`} role="status">
        {t('common.starting')}
      </p>
    );
  }
  return (
    <div className={styles.frame}>
      <TitleBar />
      <main className={styles.workspace} aria-label={t('app.workspace')}>
        <TextPane />
        <LivePane />
      </main>
      <ProductionBar />
      <StatusBar />
      {error !== null && <Toast text={error} tone="error" onDone={() => setError(null)} />}
      {error === null && notice !== null && <Toast text={notice} tone="notice" onDone={() => setNotice(null)} />}
    </div>
  );
}
