import type { ReactNode } from 'react';
import styles from './PartsPage.module.css';

export function Group({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section className={styles.group}>
      <h2>{title}</h2>
      <div className={styles.states}>{children}</div>
    </section>
  );
}

/** A control as it is in one state, with the state's name. */
export function State({ name, width, children }: { name: string; width?: number; children: ReactNode }) {
  return (
    <div className={styles.state} style={{ width }}>
      {children}
      <small>{name}</small>
    </div>
  );
}
