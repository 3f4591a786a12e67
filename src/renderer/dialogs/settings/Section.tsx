import type { ReactNode } from 'react';
import styles from './SettingsDialog.module.css';

interface SectionProps {
  /** Where a reader that speaks is to hear more, or less, than the title. */
  name?: string;
  title: string;
  hint?: string;
  /** Stands at the end of the heading. */
  action?: ReactNode;
  children?: ReactNode;
}

/** A part of a settings tab. */
export function Section({ name, title, hint, action, children }: SectionProps) {
  return (
    <section className={styles.section} aria-label={name}>
      <header>
        <h3>{title}</h3>
        {action}
      </header>
      {hint && <p className={styles.hint}>{hint}</p>}
      {children}
    </section>
  );
}
