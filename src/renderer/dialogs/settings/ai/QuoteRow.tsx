/*
 * Shows a saved quote with the buttons that put it to use: live, preview, add to the service, edit
 * and remove. The row keeps no state; it turns the quote into the form that an action needs and
 * passes it on. Removing changes the saved list through changeQuotes, and editing is left to the
 * parent.
 */
import type { SavedQuote } from '../../../../shared/library/savedQuotes.ts';
import { Icon } from '../../../kit/look/Icon.tsx';
import { act, sendLive } from '../../../kit/studio.ts';
import { ToolButton } from '../../../kit/ToolButton.tsx';
import { useT } from '../../../kit/useT.ts';
import { addToService } from '../../../panes/service/addToService.ts';
import styles from './AiPanel.module.css';
import { changeQuotes, plannedQuote, quoteDraft, quoteTitle } from './savedQuotes.ts';

/**
 * onEdit only reports the wish to edit.
 */
export function QuoteRow({ quote, onEdit }: { quote: SavedQuote; onEdit: () => void }) {
  const t = useT();
  // The heading may be null and then has no line, while an empty attribution is replaced by words
  // that say so. The id is what removal goes by, so another quote with the same text stays. It
  // happens at once, without a question.
  const { id, text, attribution, heading } = quote;
  // One draft serves both live and preview, so the two are given the same content. The service
  // gets a planned quote and a title instead.
  const draft = quoteDraft(quote);
  return (
    <li className={styles.quote}>
      <div data-i18n-skip>
        {heading && <p className={styles.heading}>{heading}</p>}
        <p className={styles.words}>“{text}”</p>
        <p className="hint">— {attribution || t('ai.quoteNoAttribution')}</p>
      </div>
      <div className={styles.buttons}>
        <button type="button" className="button small" onClick={() => sendLive({ draft })}>
          {t('suggestions.live')}
        </button>
        <button type="button" className="button small" onClick={() => act(() => orv.show.preview({ draft }))}>
          {t('suggestions.preview')}
        </button>
        <ToolButton
          small
          name={t('ai.quoteAddToService')}
          title={t('ai.quoteAddToService')}
          onClick={() => addToService(plannedQuote(quote), quoteTitle(quote))}
        >
          <Icon name="plus" />
        </ToolButton>
        <ToolButton small name={t('ai.quoteEdit')} title={t('ai.quoteEdit')} onClick={onEdit}>
          <Icon name="edit" />
        </ToolButton>
        <ToolButton
          small
          name={t('common.remove')}
          title={t('common.remove')}
          onClick={() => changeQuotes((saved) => saved.filter((other) => other.id !== id))}
        >
          {t('ai.quoteRemove')}
        </ToolButton>
      </div>
    </li>
  );
}
