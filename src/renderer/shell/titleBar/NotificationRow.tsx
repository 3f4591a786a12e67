/*
 * Draws one notification: an unread mark, a button with its title, text and time, and the actions
 * that still apply. Opening and restoring are left to the panel that owns the list, while marking
 * as read goes straight to the cloud. That press changes nothing in the row itself: the panel
 * loads the list again when the number of unread ones changes, and the row is then drawn as read.
 */
import type { Notification } from '../../../shared/cloud/notifications.ts';
import { act, useStudio } from '../../kit/studio.ts';
import { parts } from '../../kit/texts.ts';
import { when } from '../../kit/times.ts';
import { useT } from '../../kit/useT.ts';
import styles from './NotificationRow.module.css';

interface NotificationRowProps {
  notification: Notification;
  onOpen: () => void;
  /**
   * When this succeeds, the panel marks the notification as read and no longer restorable, which
   * takes away both buttons.
   */
  onRestore: () => void;
}

export function NotificationRow({ notification, onOpen, onRestore }: NotificationRowProps) {
  const t = useT();
  // The 12-hour clock is used until the settings have come.
  const clock = useStudio(({ state }) => state?.settings['clock.format']) ?? '12h';
  // The time is a date text that is parsed for display; a local notification has "this computer"
  // added after it.
  const { id, title, body, at, read, local, restorable } = notification;
  return (
    <li className={`row ${styles.row}`} data-read={read}>
      {read ? (
        <span className={styles.noDot} />
      ) : (
        <span className="dot" style={{ '--tone': 'var(--accent)' }} role="img" aria-label={t('notifications.unread')} />
      )}
      <button type="button" className="what" onClick={onOpen}>
        <span className="title">{title}</span>
        {body && <span>{body}</span>}
        <span className="second">{parts(when(Date.parse(at), t.locale, clock), local && t('notifications.thisComputer'))}</span>
      </button>
      {restorable && (
        <button type="button" className={`button small ${styles.restore}`} onClick={onRestore}>
          {t('notifications.restoreMine')}
        </button>
      )}
      {!read && (
        <span className="actions">
          <button
            type="button"
            className="button quiet small"
            aria-label={t('notifications.markReadLabel', { title })}
            onClick={() => act(() => orv.cloud.markRead([id]))}
          >
            {t('notifications.markRead')}
          </button>
        </span>
      )}
    </li>
  );
}
