/*
 * Draws one suggestion as a list item with its source, its confidence and buttons to show or
 * dismiss it. Each press goes to the AI by the suggestion's id; the chip does not remove itself
 * but goes when the list around it changes. Because chips move up at that moment, presses pass
 * through a filter for double clicks, and a dismissal by keyboard first hands the focus to a
 * neighbour. A key point gets a single button to Live, other kinds can go to Preview too.
 */
import type { MouseEvent } from 'react';
import { COMMANDS } from '../../../shared/app/commands.ts';
import { detectionOf } from '../../../shared/listening/detections.ts';
import type { Suggestion } from '../../../shared/listening/suggestions.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { act } from '../../kit/studio.ts';
import { ToolButton } from '../../kit/ToolButton.tsx';
import { percentText } from '../../kit/texts.ts';
import { useT } from '../../kit/useT.ts';
import { SOURCE } from './detectionWords.ts';
import styles from './SuggestionBar.module.css';
import { VersionPicker } from './VersionPicker.tsx';

/** Something that was heard and can be shown. The keys of the studio act on the top one. */
export function Chip({ s, top }: { s: Suggestion; top: boolean }) {
  const t = useT();
  const { reference: title, source } = detectionOf(s);
  const words = wordsOf(s);
  // Builds a handler for each target, with the double-click filter already around it.
  const take = (to: 'live' | 'preview') => once(() => act(() => orv.ai.take(s.id, to)));
  // The top chip names the shortcut keys in its button hints; on the others those keys would do
  // nothing, so the plain label stands there.
  return (
    <li className={styles.chip} style={{ '--tone': toneOf(s.confidence) }} data-top={top}>
      <div className={styles.what}>
        <div>
          <b className="cut" title={title} data-i18n-skip>
            {title}
          </b>
          <small className="cut">{t(SOURCE[source])}</small>
          <small>{percentText(s.confidence, 1, t)}</small>
        </div>
        <p className="cut" title={words} data-i18n-skip>
          {s.kind === 'keypoint' ? `“${words}”` : words}
        </p>
      </div>
      {s.kind === 'verse' && <VersionPicker s={s} />}
      {s.kind === 'keypoint' ? (
        <button type="button" className="button small" title={t('suggestions.lowerThirdHint')} onClick={take('live')}>
          {t('suggestions.lowerThird')}
        </button>
      ) : (
        <>
          <button
            type="button"
            className="button small"
            title={top ? t('suggestions.liveHint', { key: COMMANDS.suggestionLive.keys[0] }) : t('suggestions.live')}
            onClick={take('live')}
          >
            {t('suggestions.live')}
          </button>
          <button
            type="button"
            className="button small"
            title={top ? t('suggestions.previewHint', { key: COMMANDS.suggestionPreview.keys[0] }) : t('suggestions.preview')}
            onClick={take('preview')}
          >
            {t('suggestions.preview')}
          </button>
        </>
      )}
      <ToolButton
        small
        name={t('common.dismiss')}
        title={top ? t('suggestions.dismissHint', { key: COMMANDS.suggestionDismiss.keys[0] }) : t('common.dismiss')}
        onClick={once((event) => {
          // A click made with the keyboard has a detail of 0. The focus moves before the dismissal
          // is sent, while the chip still stands in the list and its neighbours can be found from
          // it.
          if (event.detail === 0) focusNeighbour(event.currentTarget);
          void act(() => orv.ai.dismiss(s.id));
        })}
      >
        <Icon name="clear" />
      </ToolButton>
    </li>
  );
}

/** The others move up when one goes: the second press of a double click would reach the next one, and perhaps the screens. */
const once = (action: (event: MouseEvent) => void) => (event: MouseEvent) => {
  // The browser counts quick presses in detail: 1 for the first, 2 for the second, 0 from the
  // keyboard. So 0 and 1 pass, and the rest of a double or triple click is dropped.
  if (event.detail < 2) action(event);
};

/** Who dismisses by keys stays among the suggestions: with the focus nowhere, his next Enter would show one. */
function focusNeighbour(dismiss: Element): void {
  const chip = dismiss.closest('li');
  // The next chip is preferred, as it moves into the free place; the last one falls back to the
  // chip before it. A lone chip has neither, and the focus is left as it is.
  const next = chip?.nextElementSibling ?? chip?.previousElementSibling;
  // Looks for a button that closes its row instead of the first one, which could put something on
  // the screens.
  next?.querySelector<HTMLElement>('button:last-child')?.focus();
}

/**
 * Both limits belong to the higher tone: 0.9 is teal, 0.89 and 0.7 are amber, 0.69 gets the plain
 * line colour.
 */
const toneOf = (confidence: number): string => {
  if (confidence >= 0.9) return 'var(--tone-teal)';
  return confidence >= 0.7 ? 'var(--tone-amber)' : 'var(--line)';
};

/**
 * Each kind keeps its words in a different field; whatever is neither a song nor a key point must
 * have a text.
 */
function wordsOf(suggestion: Suggestion): string {
  if (suggestion.kind === 'song') return suggestion.line;
  return suggestion.kind === 'keypoint' ? suggestion.heard : suggestion.text;
}
