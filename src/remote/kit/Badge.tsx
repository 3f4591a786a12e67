/*
 * Sets a short text in the look of a badge.
 */
import styles from './Badge.module.css';

export const Badge = ({ children }: { children: string }) => <span className={styles.badge}>{children}</span>;
