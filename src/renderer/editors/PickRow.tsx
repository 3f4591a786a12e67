import type { ReactNode } from 'react';
import styles from './PickRow.module.css';

interface PickRowProps {
  picked: boolean;
  onPick: () => void;
  /** Its words are a name that somebody gave. */
  named?: boolean;
  children: ReactNode;
}

/** Of a few things in a column, the one that the editor is about. */
export const PickRow = ({ picked, onPick, named = false, children }: PickRowProps) => (
  <button type="button" className={`cut ${styles.row}`} aria-pressed={picked} data-i18n-skip={named || undefined} onClick={onPick}>
    {children}
  </button>
);
