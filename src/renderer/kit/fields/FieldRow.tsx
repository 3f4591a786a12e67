import type { ReactNode } from 'react';
import styles from './FieldRow.module.css';

/** Controls beside the words that say what they are for; those of a column stand in a line. Each control names itself. */
export const FieldRow = ({ label, children }: { label: string; children: ReactNode }) => (
  <div className={styles.row}>
    <span>{label}</span>
    <div className={styles.controls}>{children}</div>
  </div>
);
