/*
 * Edits a saved quote in place, with no save button: a field that is left sends its own change
 * through save, and Done just tells the parent to close the editor. The text has its own handling
 * because it may not be empty, unlike the attribution and the heading.
 */
import type { KeyboardEvent } from 'react';
import type { SavedQuote } from '../../../../shared/library/savedQuotes.ts';
import { CommitField } from '../../../kit/fields/CommitField.tsx';
import { useT } from '../../../kit/useT.ts';
import styles from './AiPanel.module.css';
import { changeQuotes } from './savedQuotes.ts';

/** Each field is saved when it is left. */
export function QuoteEditor({ quote, onDone }: { quote: SavedQuote; onDone: () => void }) {
  const t = useT();
  const { id, text, attribution, heading } = quote;
  // The change is laid over the quote with this id in the list that changeQuotes hands in, so the
  // other fields and quotes stay as they are there.
  const save = (patch: Partial<SavedQuote>) =>
    changeQuotes((saved) => saved.map((other) => (other.id === id ? { ...other, ...patch } : other)));

  // The old text is put back when the field is empty or the save fails. Text that differs only by
  // spaces around it is not sent, and the field returns to the stored form.
  async function saveText(field: HTMLTextAreaElement) {
    const typed = field.value.trim();
    const stays = typed === '' || typed === text || !(await save({ text: typed }));
    if (stays) field.value = text;
  }
  // The value is put back before the blur. The blur runs saveText, which then finds the text
  // unchanged and stores nothing; the other way round, the edit would be saved.
  function takeBack({ key, currentTarget }: KeyboardEvent<HTMLTextAreaElement>) {
    if (key !== 'Escape') return;
    currentTarget.value = text;
    currentTarget.blur();
  }
  // One label serves as placeholder and as accessible name, since the fields have no visible
  // label.
  const words = (label: string) => ({ className: 'field', placeholder: label, 'aria-label': label });
  return (
    <li className={styles.editor}>
      <textarea
        {...words(t('ai.quoteText'))}
        rows={3}
        data-autofocus
        data-commits
        defaultValue={text}
        onBlur={({ target }) => saveText(target)}
        onKeyDown={takeBack}
      />
      <CommitField {...words(t('ai.quoteAttribution'))} value={attribution} onCommit={(typed) => save({ attribution: typed })} />
      <CommitField {...words(t('ai.quoteHeading'))} value={heading ?? ''} onCommit={(typed) => save({ heading: typed || null })} />
      <button type="button" className="button" onClick={onDone}>
        {t('common.done')}
      </button>
    </li>
  );
}
