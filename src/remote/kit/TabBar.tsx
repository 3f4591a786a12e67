/*
 * Draws one button for each view it is given and marks the current one with `aria-current`. It
 * keeps no state: a press only reports the view, and the mark moves when the caller passes a new
 * `view`.
 */
import { useT } from '../texts/remoteT.ts';
import { RemoteIcon } from './RemoteIcon.tsx';
import styles from './TabBar.module.css';
import type { ViewId } from './views.ts';

interface Given {
  views: readonly ViewId[];
  view: ViewId;
  onChange(view: ViewId): void;
}

export function TabBar({ views, view: current, onChange }: Given) {
  const t = useT();
  return (
    <nav className={styles.bar} aria-label={t('tabs.label')}>
      {views.map((view) => (
        <button
          key={view}
          type="button"
          className={styles.tab}
          aria-current={view === current ? 'page' : undefined}
          onClick={() => onChange(view)}
        >
          <RemoteIcon name={view} />
          <span className="cut">{t(`tabs.${view}`)}</span>
        </button>
      ))}
    </nav>
  );
}
