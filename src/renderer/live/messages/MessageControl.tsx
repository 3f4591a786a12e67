/*
 * Holds the button for messages, the text that is up with its clear button, and the panel while it
 * is open. The draft lives here and goes down to the panel, which hands back a whole new draft at
 * each change. What is up comes from outside through `shown` and is separate from the draft, so
 * clearing it leaves the typed words alone.
 */
import { useRef, useState } from 'react';
import { firstClick } from '../../kit/firstClick.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { act } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { type MessageDraft, MessagePanel } from './MessagePanel.tsx';
import styles from './messages.module.css';

/**
 * Shared as the first draft, with its Map. That works because the panel copies the Map before it
 * sets a value and does not write into this one.
 */
const EMPTY: MessageDraft = { templateId: null, values: new Map(), text: '', style: 'banner', targets: 'all' };

/** A word to everybody over whatever is live. `shown` is the one that is up. */
export function MessageControl({ shown }: { shown: string | null }) {
  const t = useT();
  // The panel gives the keyboard back to this button and does not count a press on it as one
  // elsewhere. Otherwise the press would close the panel and the click after it would open it
  // again.
  const button = useRef<HTMLButtonElement>(null);
  const [open, setOpen] = useState(false);
  // Here, so that the operator finds what he has typed when he opens the panel again.
  const [draft, setDraft] = useState(EMPTY);
  return (
    <>
      <button
        ref={button}
        type="button"
        className={`button large quiet ${styles.control}`}
        data-up={shown !== null}
        aria-haspopup="dialog"
        aria-expanded={open}
        onClick={firstClick(() => setOpen(!open))}
      >
        <Icon name="message" />
        {t('production.message')}
      </button>
      {shown !== null && (
        <>
          <span className={`cut ${styles.shown}`} title={shown} data-i18n-skip>
            {shown}
          </span>
          <button
            type="button"
            className="button large quiet danger"
            aria-label={t('production.clearMessage')}
            title={t('production.clearMessage')}
            onClick={() => act(() => orv.show.clearMessage())}
          >
            <Icon name="clear" />
            <span className="widest">{t('production.clearMessage')}</span>
          </button>
        </>
      )}
      {open && <MessagePanel button={button} draft={draft} onChange={setDraft} onClose={() => setOpen(false)} />}
    </>
  );
}
