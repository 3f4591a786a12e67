import type { ReactNode } from 'react';
import { useT } from '../texts/remoteT.ts';
import { RemoteIcon } from './RemoteIcon.tsx';
import styles from './Sheet.module.css';

/** Rises from the lower edge over all else. */
export function Sheet({ title, onClose, children }: { title: string; onClose(): void; children: ReactNode }) {
  const t = useT();
  return (
    <div className={styles.layer}>
      <button type="button" className={styles.backdrop} tabIndex={-1} aria-label={t('common.close')} onClick={onClose} />
      <div className={styles.sheet} role="dialog" aria-modal="true" aria-label={title}>
        <header className={styles.head}>
          <h2>{title}</h2>
          {/* biome-ignore lint/a11y/noAutofocus: a sheet that opens takes the keyboard with it */}
          <button type="button" className="button bare" autoFocus aria-label={t('common.close')} onClick={onClose}>
            <RemoteIcon name="close" />
          </button>
        </header>
        {children}
      </div>
    </div>
  );
}
