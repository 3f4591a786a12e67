import type { SavedQuote } from '../../../../shared/library/savedQuotes.ts';
import { Icon } from '../../../kit/look/Icon.tsx';
import { act, sendLive } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import { addToService } from '../../../panes/service/addToService.ts';
import styles from './AiPanel.module.css';
import { changeQuotes, quoteDraft } from './savedQuotes.ts';

export function QuoteRow({ quote, onEdit }: { quote: SavedQuote; onEdit: () => void }) {
  const t = useT();
  const { id, text, attribution, heading } = quote;
  const draft = quoteDraft(quote);
  const label = attribution || text.slice(0, 40);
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
        <button
          type="button"
          className="button quiet small icon-only"
          title={t('ai.quoteAddToService')}
          aria-label={t('ai.quoteAddToService')}
          onClick={() => addToService(draft, label)}
        >
          <Icon name="plus" />
        </button>
        <button
          type="button"
          className="button quiet small icon-only"
          title={t('ai.quoteEdit')}
          aria-label={t('ai.quoteEdit')}
          onClick={onEdit}
        >
          <Icon name="edit" />
        </button>
        <button
          type="button"
          className="button quiet small icon-only"
          title={t('common.remove')}
          aria-label={t('common.remove')}
          onClick={() => changeQuotes((saved) => saved.filter((other) => other.id !== id))}
        >
          {t('ai.quoteRemove')}
        </button>
      </div>
    </li>
  );
}
