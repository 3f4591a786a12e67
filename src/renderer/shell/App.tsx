import { useEffect } from 'react';
import { LivePane } from '../live/LivePane.tsx';
import { ProductionBar } from '../live/ProductionBar.tsx';
import { TextPane } from '../live/TextPane.tsx';
import styles from './App.module.css';
import { StatusBar } from './StatusBar.tsx';
import { useStudio } from './studio.ts';
import { TitleBar } from './TitleBar.tsx';
import { Toast } from './Toast.tsx';
import { useShortcuts } from './useShortcuts.ts';
import { useT } from './useT.ts';

export function App() {
  const t = useT();
  const started = useStudio(({ state }) => state !== null);
  const error = useStudio((studio) => studio.error);
  useShortcuts();
  useEffect(() => {
    document.documentElement.lang = t.locale;
  }, [t]);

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
      {error !== null && <Toast text={error} onDone={() => useStudio.setState({ error: null })} />}
    </div>
  );
}
