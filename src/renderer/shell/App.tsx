import type { MouseEvent } from 'react';
import { ProductionBar } from '../live/ProductionBar.tsx';
import styles from './App.module.css';
import { StatusBar } from './StatusBar.tsx';
import { useStudio } from './studio.ts';
import { TitleBar } from './TitleBar.tsx';
import { Toasts } from './Toasts.tsx';
import { useEffectiveTheme } from './useEffectiveTheme.ts';
import { useShortcuts } from './useShortcuts.ts';
import { useDocumentLanguage, useT } from './useT.ts';
import { Workspace } from './Workspace.tsx';

export function App() {
  const t = useT();
  const layout = useStudio(({ state }) => state?.settings['workspace.layout']);
  const theme = useStudio(({ state }) => state?.settings['appearance.theme']);
  useDocumentLanguage();
  useShortcuts();
  useEffectiveTheme(theme);

  if (!layout) {
    return (
      <p className={`empty ${styles.starting}`} role="status">
        {t('common.starting')}
      </p>
    );
  }
  return (
    <div className={styles.frame}>
      {/* biome-ignore lint/a11y/useValidAnchor: it leads to a place, though the address stays */}
      <a href="#workspace" className={`button ${styles.skip}`} onClick={skipToWorkspace}>
        {t('app.skipToWorkspace')}
      </a>
      <TitleBar />
      <main id="workspace" className={styles.workspace} tabIndex={-1} aria-label={t('app.workspace')}>
        <Workspace layout={layout} />
      </main>
      <ProductionBar />
      <StatusBar />
      <Toasts />
    </div>
  );
}

/** The page stays at its address. */
function skipToWorkspace(event: MouseEvent): void {
  event.preventDefault();
  document.getElementById('workspace')?.focus();
}
