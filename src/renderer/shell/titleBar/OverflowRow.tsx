import type { FocusEvent, ReactNode } from 'react';
import styles from './OverflowRow.module.css';

/** A row of buttons that scrolls sideways when the window is too narrow for all of them, and fades where more are hidden. */
export function OverflowRow({ label, children }: { label: string; children: ReactNode }) {
  /** The browser leaves a button where it is while most of it can be seen. One that the mouse presses must not move away under it. */
  function show({ target }: FocusEvent) {
    if (target.matches(':focus-visible')) target.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is part of a form
    <div className={`sideways ${styles.row}`} role="group" aria-label={label} onFocus={show}>
      {children}
    </div>
  );
}
