/*
 * Shows the link's status as a dot and its translated word; once connected, both change style and
 * the word takes the class `spoken`.
 */
import type { LinkStatus } from '../link/RemoteLink.ts';
import { useT } from '../texts/remoteT.ts';
import styles from './StatusDot.module.css';

export function StatusDot({ status }: { status: LinkStatus }) {
  const t = useT();
  const isConnected = status === 'connected';
  return (
    <span role="status" className={styles.status}>
      <span className={isConnected ? styles.good : styles.waiting} />
      <span className={isConnected ? 'spoken' : styles.word}>{t(`status.${status}`)}</span>
    </span>
  );
}
