/*
 * A small form that adds a quote to the saved ones. What is typed is kept in one local object
 * until the button is pressed; then save tidies it, gives it an id and appends it through
 * changeQuotes.
 */
import { useState } from 'react';
import { MAX_QUOTES } from '../../../../shared/library/savedQuotes.ts';
import { TextArea } from '../../../kit/fields/TextArea.tsx';
import { uid } from '../../../kit/texts.ts';
import { useOnce } from '../../../kit/useOnce.ts';
import { useT } from '../../../kit/useT.ts';
import styles from './AiPanel.module.css';
import { changeQuotes } from './savedQuotes.ts';

/**
 * Both the first content of the form and what it returns to after saving.
 */
const BLANK = { text: '', attribution: '', heading: '' };

export function NewQuote({ full }: { full: boolean }) {
  const t = useT();
  const [typed, setTyped] = useState(BLANK);
  const { busy, once } = useOnce();
  // Trimmed, so a text of spaces alone leaves the button disabled.
  const text = typed.text.trim();

  // A blank heading becomes null, while a blank attribution stays an empty string. The form is
  // cleared only when the change succeeded, so a failure costs no typing.
  async function save() {
    const quote = { id: uid(), text, attribution: typed.attribution.trim(), heading: typed.heading.trim() || null };
    if (await changeQuotes((saved) => [...saved, quote])) setTyped(BLANK);
  }
  // Called as a function and not used as a component. A component defined in here would be a new
  // one at each render, and its input would lose the focus at every letter.
  const field = (name: 'attribution' | 'heading', label: string) => (
    <input
      className="field"
      placeholder={label}
      aria-label={label}
      value={typed[name]}
      onChange={({ target }) => setTyped({ ...typed, [name]: target.value })}
    />
  );
  return (
    <div className={styles.editor}>
      <TextArea
        rows={2}
        placeholder={t('ai.quoteTextPlaceholder')}
        aria-label={t('ai.quoteText')}
        value={typed.text}
        onChange={(words) => setTyped({ ...typed, text: words })}
      />
      {field('attribution', t('ai.quoteAttribution'))}
      {field('heading', t('ai.quoteHeading'))}
      <button
        type="button"
        className="button"
        disabled={text === '' || full}
        title={full ? t('ai.quotesFull', { max: MAX_QUOTES }) : undefined}
        aria-busy={busy}
        onClick={() => once(save)}
      >
        {t('ai.quoteSave')}
      </button>
    </div>
  );
}
