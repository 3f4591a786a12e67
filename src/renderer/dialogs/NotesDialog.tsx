/*
 * Turns typed notes, or a file, into slides and reports what was made. Both buttons run `convert`,
 * one with the text and the other with an empty string, and both are disabled while `busy` holds.
 * An answer without a result leaves the dialog and its text as they are.
 */
import { useState } from 'react';
import { TextArea } from '../kit/fields/TextArea.tsx';
import { Modal } from '../kit/modals/Modal.tsx';
import { notify } from '../kit/studio.ts';
import { secondsText } from '../kit/times.ts';
import { useOnce } from '../kit/useOnce.ts';
import { getT, useT } from '../kit/useT.ts';
import styles from './NotesDialog.module.css';

/** Makes slides of a preacher's notes, which go to the end of the open service. */
export function NotesDialog({ onClose }: { onClose: () => void }) {
  const t = useT();
  const [text, setText] = useState('');
  const { busy, once } = useOnce();
  // Spaces and line breaks alone count as blank: they neither enable the make button nor mark the
  // dialog as unsaved.
  const blank = text.trim() === '';

  /** Without notes the operator chooses a file. */
  const convert = (notes: string) =>
    once(async () => {
      const added = await orv.ai.notesToSlides(notes);
      // Nothing was added, so the text stays for another try.
      if (!added) return;
      const { title, slides: count, ms, warnings } = added;
      // The message has room for one warning, so the first is shown and further ones are dropped.
      const [warning] = warnings;
      // Fetched after the wait, since the outer `t` belongs to the render in which the button was
      // clicked.
      const t = getT();
      const made = { count, title, seconds: secondsText(ms, t) };
      notify(warning ? t('notes.madeWithWarning', { ...made, warning }) : t('notes.made', made));
      onClose();
    });

  return (
    <Modal
      title={t('notes.title')}
      size="lg"
      unsaved={!blank}
      onClose={onClose}
      footer={
        <>
          <span className={`hint ${styles.how}`}>{t('notes.local')}</span>
          <button type="button" className="button large" disabled={busy} onClick={() => convert('')}>
            {t('notes.openFile')}
          </button>
          <button type="button" className="button large main" disabled={busy || blank} onClick={() => convert(text)}>
            {t(busy ? 'notes.making' : 'notes.make')}
          </button>
        </>
      }
    >
      <p>{t('notes.intro')}</p>
      <div className="labelled">
        <TextArea
          className={styles.notes}
          data-autofocus
          dir="auto"
          aria-label={t('notes.label')}
          placeholder={t('notes.example')}
          value={text}
          onChange={setText}
        />
      </div>
    </Modal>
  );
}
