import type { ReactNode } from 'react';
import styles from './ExtrasTab.module.css';

interface BlockProps {
  title: string;
  /** For screen readers, where the title says more than what it is. */
  label?: string;
  wide?: boolean;
  children: ReactNode;
}

/** One kind of item in the tab. */
export const Block = ({ title, label = title, wide = false, children }: BlockProps) => (
  <section className={styles.block} data-wide={wide} aria-label={label}>
    <h3>{title}</h3>
    {children}
  </section>
);
