/*
 * Offers the installed bibles as a choice for one suggested verse and sends the chosen one to
 * `orv.ai.version` with the id of the suggestion.
 */
import type { VerseSuggestion } from '../../../shared/listening/suggestions.ts';
import { Choice } from '../../kit/fields/Choice.tsx';
import { act, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import styles from './SuggestionBar.module.css';

/** Shows the verse in another translation. */
export function VersionPicker({ s: { id, translationId, translation, wanted } }: { s: VerseSuggestion }) {
  const t = useT();
  const bibles = useStudio(({ state }) => state?.bibles) ?? [];
  const here = bibles.map((bible) => ({ value: bible.id, text: bible.abbreviation, named: true }));
  // The verse may be in a translation that is not among the bibles of the state, or these may not
  // be there yet. Its own translation is then put first, so that the current value has an option
  // to stand for it.
  const isHere = here.some(({ value }) => value === translationId);
  return (
    <Choice
      className={`quiet ${styles.version} ${wanted ? styles.wanted : ''}`}
      label={t('suggestions.version')}
      hint={wanted ? t('suggestions.wanted', { version: wanted, shown: translation }) : t('suggestions.versionHint')}
      value={translationId}
      options={isHere ? here : [{ value: translationId, text: translation, named: true }, ...here]}
      onChoose={(chosen) => act(() => orv.ai.version(id, chosen))}
    />
  );
}
