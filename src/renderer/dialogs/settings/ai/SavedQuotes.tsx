/*
 * Lists the saved quotes from the studio state and lets them be edited in place, one at a time. A
 * row hands up its quote's id, which is kept in local state and swaps that row for an editor; when
 * the editor is done the id goes back to null. The form for a new quote stands below the list and
 * is told when MAX_QUOTES has been reached.
 */
import { useState } from 'react';
import { MAX_QUOTES, type SavedQuote } from '../../../../shared/library/savedQuotes.ts';
import { useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import { Section } from '../Section.tsx';
import styles from './AiPanel.module.css';
import { NewQuote } from './NewQuote.tsx';
import { QuoteEditor } from './QuoteEditor.tsx';
import { QuoteRow } from './QuoteRow.tsx';

/**
 * One shared list, so the fallback has the same identity at every render.
 */
const NONE: readonly SavedQuote[] = [];

/** What the preacher likes to quote, with who said it. */
export function SavedQuotes() {
  const t = useT();
  const quotes = useStudio(({ state }) => state?.settings['quotes.saved']) ?? NONE;
  // An id, not a position: the editor stays with its quote when others come or go, and an id that
  // has left the list opens nothing.
  const [editedId, setEditedId] = useState<string | null>(null);
  return (
    <Section title={t('ai.savedQuotes')}>
      {quotes.length === 0 && <p className="hint">{t('ai.quotesNone')}</p>}
      <ul className={styles.rows} aria-label={t('ai.savedQuotes')}>
        {quotes.map((quote) =>
          quote.id === editedId ? (
            <QuoteEditor key={quote.id} quote={quote} onDone={() => setEditedId(null)} />
          ) : (
            <QuoteRow key={quote.id} quote={quote} onEdit={() => setEditedId(quote.id)} />
          ),
        )}
      </ul>
      <NewQuote full={quotes.length >= MAX_QUOTES} />
    </Section>
  );
}
