/*
 * Shows the message now on screen, with a button to take it down, and a form for the next one. The
 * two are independent: the upper part comes from the state, the form from local state. Style and
 * targets stay as chosen after sending; only the text is emptied.
 */
import { useState } from 'react';
import type { ApiState } from '../../shared/remote/apiState.ts';
import type { MessageContent } from '../../shared/show/messages.ts';
import { RemoteIcon } from '../kit/RemoteIcon.tsx';
import type { Remote } from '../screen/remote.ts';
import { useT } from '../texts/remoteT.ts';
import { ChoiceGroup } from './ChoiceGroup.tsx';
import styles from './MessageCard.module.css';
import { type Choice, MESSAGE_STYLES, MESSAGE_TARGETS, TARGET_WORDS } from './messageChoices.ts';

/**
 * Enforced by the text field as one types, blanks at the ends included, so the trimmed text that
 * is sent can only be shorter.
 */
const LONGEST = 280;

export function MessageCard({ message, remote }: { message: ApiState['production']['message']; remote: Remote }) {
  const t = useT();
  const [typed, setTyped] = useState('');
  const [style, setStyle] = useState<MessageContent['style']>('banner');
  const [targets, setTargets] = useState<MessageContent['targets']>('all');
  const [isSending, setSending] = useState(false);
  // Blanks alone trim to nothing, which keeps the send button disabled.
  const text = typed.trim();
  // Finds the label for an id that came with the state. An id that is not in the list is shown as
  // it is, so the line is never left empty.
  const nameOf = (choices: readonly Choice[], id: string) => {
    const known = choices.find((choice) => choice.id === id);
    return known ? t(known.text) : id;
  };

  // `typed` is the text as it was at the press, while `now` in the updater is the field at the
  // time of the answer. If "Doors open" was sent and the field says "Doors open at 9" by then, the
  // two differ and the field is kept whole. It is kept too when the message was not shown, so it
  // can be sent again.
  async function send() {
    setSending(true);
    const isShown = await remote.act('message', { text, style, targets });
    setSending(false);
    // What was typed meanwhile is for the next one.
    if (isShown) setTyped((now) => (now === typed ? '' : now));
  }

  return (
    <section className={`card ${styles.message}`} aria-label={t('message.title')}>
      <header className={styles.head}>
        <RemoteIcon name="message" />
        <h2>{t('message.title')}</h2>
      </header>
      {message && (
        <div className={styles.shown}>
          <div>
            <p className={styles.text}>{message.text}</p>
            <p className="quiet">
              {t('message.onScreen', { style: nameOf(MESSAGE_STYLES, message.style), targets: nameOf(TARGET_WORDS, message.targets) })}
            </p>
          </div>
          <button type="button" className="button" onClick={() => remote.act('clear-message')}>
            {t('message.takeDown')}
          </button>
        </div>
      )}
      <textarea
        rows={2}
        maxLength={LONGEST}
        value={typed}
        onChange={({ target }) => setTyped(target.value)}
        placeholder={t('message.placeholder')}
        aria-label={t('message.title')}
      />
      <ChoiceGroup label={t('message.style')} choices={MESSAGE_STYLES} chosen={style} onChoose={(id) => setStyle(id)} />
      <ChoiceGroup label={t('message.showTo')} choices={MESSAGE_TARGETS} chosen={targets} onChoose={(id) => setTargets(id)} />
      <button type="button" className="button primary" disabled={!text || isSending} onClick={send}>
        {t(isSending ? 'message.sending' : 'message.send')}
      </button>
    </section>
  );
}
