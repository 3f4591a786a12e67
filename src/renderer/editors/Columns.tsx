import type { ReactNode } from 'react';
import styles from './Columns.module.css';

/** What fills the dialog of an editor, side by side. `widths` are those of a grid. */
export const Columns = ({ widths, children }: { widths: string; children: ReactNode }) => (
  <div className={styles.columns} style={{ gridTemplateColumns: widths }}>
    {children}
  </div>
);

/** Scrolls by itself, so that what is beside it stays in sight. */
export const Column = ({ label, children }: { label?: string; children: ReactNode }) => (
  <section className={`scroll ${styles.column}`} aria-label={label}>
    {children}
  </section>
);
