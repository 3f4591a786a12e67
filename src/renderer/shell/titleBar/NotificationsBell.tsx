/*
 * Draws the bell with the number of unread notifications and, while it is open, the panel. Whether
 * it is open lives in the studio store, because the panel closes itself from there. The count does
 * double duty: it is shown on the bell, and a change of it makes the open panel load its list
 * again.
 */
import { useRef } from 'react';
import { createPortal } from 'react-dom';
import { COMMANDS } from '../../../shared/app/commands.ts';
import { firstClick } from '../../kit/firstClick.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { useTopDialog } from '../../kit/modals/modalLayers.ts';
import { useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { runCommand } from '../runCommand.ts';
import styles from './NotificationsBell.module.css';
import { NotificationsPanel } from './NotificationsPanel.tsx';

/**
 * The first of the command's keys is the one named in the hint.
 */
const [KEY] = COMMANDS.notifications.keys;

export function NotificationsBell() {
  const t = useT();
  // The panel gives the focus back to this button when what had it before is gone or was the page
  // itself.
  const bell = useRef<HTMLButtonElement>(null);
  const isOpen = useStudio((studio) => studio.bell);
  const count = useStudio(({ state }) => state?.cloud.unread ?? 0);
  // The panel is put inside the topmost dialog if there is one, since what lies outside a modal
  // dialog cannot be pressed or focused.
  const dialog = useTopDialog();
  // From 100 on the badge says "99+", while the hint and the label keep the exact number.
  return (
    <>
      <button
        ref={bell}
        type="button"
        className={`button quiet icon-only ${styles.bell}`}
        title={count > 0 ? t('notifications.hintUnread', { key: KEY, count }) : t('notifications.hint', { key: KEY })}
        aria-label={count > 0 ? t('notifications.labelUnread', { count }) : t('notifications.label')}
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        onClick={firstClick(() => runCommand('notifications'))}
      >
        <Icon name="bell" />
        {count > 0 && <span className={styles.count}>{count > 99 ? '99+' : count}</span>}
      </button>
      {isOpen && createPortal(<NotificationsPanel bell={bell} unread={count} />, dialog ?? document.body)}
    </>
  );
}
