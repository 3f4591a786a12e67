import { type KeyboardEvent, type RefObject, useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { Notification } from '../../../shared/cloud/notifications.ts';
import { act, actOk, errorText, open, setBell } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { NotificationRow } from './NotificationRow.tsx';
import styles from './NotificationsPanel.module.css';

interface NotificationsPanelProps {
  /** Takes the focus when nothing else had it. */
  bell: RefObject<HTMLElement | null>;
  /** How many there are; the list is asked for again when that changes. */
  unread: number;
}

/** A press beside it closes it: it lies on a layer over the whole window. */
export function NotificationsPanel({ bell, unread }: NotificationsPanelProps) {
  const t = useT();
  const layer = useRef<HTMLDivElement>(null);
  const panel = useRef<HTMLDivElement>(null);
  const { list, problem, change } = useNotifications(unread);
  const someUnread = list?.some(({ read }) => !read) ?? false;
  const [focusedBefore] = useState(() => document.activeElement);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when the panel comes onto the page
  useLayoutEffect(() => {
    layer.current?.showPopover();
    panel.current?.focus();
    return () => {
      const { activeElement } = document;
      // The operator has gone elsewhere.
      if (activeElement !== document.body && !layer.current?.contains(activeElement)) return;
      const back = focusedBefore === document.body ? null : focusedBefore;
      if (back instanceof HTMLElement && back.isConnected) back.focus();
      else bell.current?.focus();
    };
  }, []);
  // What had the focus may have gone with what was done, and Escape is heard inside of the panel only.
  useLayoutEffect(() => {
    if (document.activeElement === document.body) panel.current?.focus();
  });

  function press(event: KeyboardEvent) {
    if (event.key !== 'Escape') return;
    // The browser would close the dialog under the panel as well.
    event.preventDefault();
    event.stopPropagation();
    setBell(false);
  }

  async function show({ id }: Notification) {
    const about = await act(() => orv.cloud.open(id));
    if (about === undefined) return;
    setBell(false);
    if (about?.itemId) open({ kind: 'item', itemId: about.itemId });
  }

  async function restore({ id }: Notification) {
    if (await actOk(() => orv.cloud.restore(id))) change(id, { read: true, restorable: false });
  }

  return (
    <div
      ref={layer}
      popover="manual"
      className={styles.layer}
      // A dialog under it leaves it its keys.
      data-menu="notifications"
      onPointerDown={({ target, currentTarget }) => target === currentTarget && setBell(false)}
    >
      <div ref={panel} className={styles.panel} role="dialog" aria-label={t('notifications.label')} tabIndex={-1} onKeyDown={press}>
        <header>
          <h2>{t('notifications.label')}</h2>
          <button
            type="button"
            className="button quiet small"
            aria-disabled={!someUnread}
            onClick={() => someUnread && act(() => orv.cloud.markRead('all'))}
          >
            {t('notifications.markAllRead')}
          </button>
        </header>
        {problem !== null && (
          <p className={`trouble ${styles.words}`} role="alert">
            <span className="sign" aria-hidden="true">
              !
            </span>
            {problem}
          </p>
        )}
        {list?.length === 0 && <p className={styles.words}>{t('notifications.empty')}</p>}
        <ul className="scroll" aria-label={t('notifications.list')}>
          {list?.map((notification) => (
            <NotificationRow
              key={notification.id}
              notification={notification}
              onOpen={() => show(notification)}
              onRestore={() => restore(notification)}
            />
          ))}
        </ul>
      </div>
    </div>
  );
}

/** The newest list that has come; the one before it stays when the next one cannot be had. */
function useNotifications(unread: number) {
  const [list, setList] = useState<Notification[] | null>(null);
  const [problem, setProblem] = useState<string | null>(null);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another count means another list
  useEffect(() => {
    let wanted = true;
    orv.cloud.notifications().then(
      (loaded) => {
        if (!wanted) return;
        setList(loaded);
        setProblem(null);
      },
      (error) => wanted && setProblem(errorText(error)),
    );
    return () => {
      wanted = false;
    };
  }, [unread]);

  const change = (id: string, to: Partial<Notification>) =>
    setList((shown) => shown?.map((notification) => (notification.id === id ? { ...notification, ...to } : notification)) ?? null);
  return { list, problem, change };
}
