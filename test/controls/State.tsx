import type { ReactNode } from 'react';
import styles from './ControlsPage.module.css';

export function Group({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section className={styles.group}>
      <h2>{title}</h2>
      <div className={styles.states}>{children}</div>
    </section>
  );
}

/** What the mouse and the keyboard do to a control. */
export const TOUCHED = ['normal', 'hover', 'focus', 'pressed'] as const;

interface StateProps {
  name: string;
  width?: number;
  /** Shown as if somebody did that to it. */
  show?: (typeof TOUCHED)[number];
  /** To which part of it: a selector. */
  on?: string;
  children: ReactNode;
}

/** A control as it is in one state, with the state's name. */
export function State({ name, width, show, on = ':scope > *', children }: StateProps) {
  const mark = (place: HTMLElement | null) => {
    if (show) place?.querySelector(on)?.setAttribute('data-show', show);
  };
  return (
    <div ref={mark} className={styles.state} style={{ width }}>
      {children}
      <small>{name}</small>
    </div>
  );
}
