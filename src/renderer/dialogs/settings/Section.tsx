import type { ReactNode } from 'react';
import styles from './SettingsDialog.module.css';

interface SectionProps {
  title: string;
  hint?: string;
  /** Stands at the end of the heading. */
  action?: ReactNode;
  children?: ReactNode;
}

/** A part of a settings tab. */
export function Section({ title, hint, action, children }: SectionProps) {
  return (
    <section className={styles.section}>
      <header>
        <h3>{title}</h3>
        {action}
      </header>
      {hint && <p className={styles.hint}>{hint}</p>}
      {children}
    </section>
  );
}
