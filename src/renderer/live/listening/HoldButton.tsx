/*
 * Switches between holding what is live and giving control back to Auto mode, always following the
 * held state from the studio.
 */
import { firstClick } from '../../kit/firstClick.ts';
import { act, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { HELD } from './listeningWords.ts';
import styles from './SuggestionBar.module.css';

/**
 * Both may be left out; the defaults give the small quiet button with the reason written on it.
 */
interface HoldButtonProps {
  /** Why it is held is said elsewhere. */
  short?: boolean;
  className?: string;
}

/** Keeps what is live, though Auto mode is on, and gives it back. */
export function HoldButton({ short = false, className = 'button quiet small' }: HoldButtonProps) {
  const t = useT();
  // Both are needed: without listening or without Auto mode there is nothing to hold back, and the
  // button vanishes.
  const works = useStudio(({ state }) => state?.ai.listening && state.settings['ai.auto']);
  // When set, it is also the key to the words for the reason, so it serves as more than a yes or
  // no.
  const held = useStudio(({ state }) => state?.ai.held);
  if (!works) return null;
  if (!held) {
    return (
      <button type="button" className={className} title={t('suggestions.holdHint')} onClick={firstClick(() => act(() => orv.ai.hold()))}>
        {t('suggestions.hold')}
      </button>
    );
  }
  return (
    <button
      type="button"
      className={className}
      title={t('suggestions.resumeAutoHint')}
      onClick={firstClick(() => act(() => orv.ai.resumeAuto()))}
    >
      {!short && <span className={styles.spare}>{t(HELD[held])} · </span>}
      {t('suggestions.resumeAuto')}
    </button>
  );
}
