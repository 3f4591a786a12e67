/*
 * Shows the chosen verses with the translations they come in, and passes what the operator does
 * with them to callbacks. It keeps no state: the choice comes in as a prop, while the Bibles'
 * names and the right to edit the service come from hooks. Stepping depends on its own flag,
 * previewing on there being verses, and adding on both verses and the right.
 */
import { LOCAL_KEYS } from '../../../shared/app/localKeys.ts';
import { firstClick } from '../../kit/firstClick.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { useCan } from '../../kit/rights.ts';
import { useStudio } from '../../kit/studio.ts';
import { parts } from '../../kit/texts.ts';
import { useT } from '../../kit/useT.ts';
import type { ChosenVerses } from './chosenVerses.ts';
import styles from './ScriptureTab.module.css';
import { abbreviationOf } from './translations.ts';

interface ChosenBarProps {
  /** A verse is chosen, from which there is a next one. */
  canStep: boolean;
  /**
   * Null shows the hint in place of a reference and disables Preview and Add. The step buttons
   * heed only canStep, so they may work even then.
   */
  verses: ChosenVerses | null;
  onStep: (by: 1 | -1) => void;
  onPreview: (verses: ChosenVerses) => void;
  onAdd: (verses: ChosenVerses) => void;
}

/** What is chosen, and what can be done with it. */
export function ChosenBar({ canStep, verses, onStep, onPreview, onAdd }: ChosenBarProps) {
  const t = useT();
  const bibles = useStudio(({ state }) => state?.bibles);
  // The reason for a missing right takes the tooltip of Add before the hint to choose a verse,
  // because choosing one would not enable the button.
  const { ok, why } = useCan('service.edit', 'service_item');
  const hint = t('scripture.pickHint');
  const [previous, next] = [t('scripture.previousVerse'), t('scripture.nextVerse')];
  // The skip mark on the text has to be undefined, not false, when there are no verses: React
  // would write a false data attribute out as "false", and the attribute would still be there.
  return (
    <div className={`${styles.tools} ${styles.chosen}`}>
      <button
        type="button"
        className="button icon-only"
        title={previous}
        aria-label={previous}
        disabled={!canStep}
        onClick={() => onStep(-1)}
      >
        ◀
      </button>
      <button type="button" className="button icon-only" title={next} aria-label={next} disabled={!canStep} onClick={() => onStep(1)}>
        ▶
      </button>
      <p className="cut" data-i18n-skip={verses !== null || undefined}>
        {verses ? parts(verses.label, versionsOf(verses.draft)) : hint}
      </p>
      <button
        type="button"
        className="button push"
        title={verses ? t('scripture.previewHint', { key: LOCAL_KEYS.listPreview.keys[0] }) : hint}
        disabled={!verses}
        onClick={() => verses && onPreview(verses)}
      >
        {t('scripture.preview')}
      </button>
      <button
        type="button"
        className="button"
        title={why ?? (verses ? undefined : hint)}
        disabled={!verses || !ok}
        onClick={firstClick(() => verses && onAdd(verses))}
      >
        <Icon name="plus" />
        {t('common.add')}
      </button>
    </div>
  );

  function versionsOf({ translation, secondTranslation }: ChosenVerses['draft']): string {
    // Null means that no second translation is shown; otherwise the two abbreviations are joined,
    // the first translation leading.
    const versions = secondTranslation === null ? [translation] : [translation, secondTranslation];
    return versions.map((id) => abbreviationOf(id, bibles)).join(' + ');
  }
}
