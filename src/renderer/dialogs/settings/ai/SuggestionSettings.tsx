/*
 * Gathers the settings for suggested verses: two checkboxes, the threshold for Auto mode and the
 * theme a verse is shown in. Values come from the studio state, and the theme is saved as soon as
 * it is chosen; the checkboxes and the threshold save themselves in their own components. The
 * Bible translation is only named here, not changed.
 */
import { Choice } from '../../../kit/fields/Choice.tsx';
import { FieldRow } from '../../../kit/fields/FieldRow.tsx';
import { act, useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import { Section } from '../Section.tsx';
import { SettingCheck } from './SettingCheck.tsx';
import { ThresholdField } from './ThresholdField.tsx';

/** What becomes of a verse that was heard. */
export function SuggestionSettings() {
  const t = useT();
  const themes = useStudio(({ state }) => state?.themes) ?? [];
  // Null is a choice of its own, matched by the first option. Before the state arrives the field
  // shows that same option.
  const themeId = useStudio(({ state }) => state?.settings['ai.verseThemeId']) ?? null;
  const translation = useStudio(({ state }) => state?.settings['bible.translation']) ?? '';
  const options = themes.map(({ id, name }) => ({ value: id, text: name, named: true }));
  return (
    <Section title={t('ai.suggestions')}>
      <SettingCheck setting="ai.auto" title={t('ai.autoMode')} hint={t('ai.autoModeHint')} />
      <FieldRow label={t('ai.threshold')}>
        <ThresholdField />
      </FieldRow>
      <FieldRow label={t('ai.verseTheme')}>
        <Choice
          label={t('ai.verseTheme')}
          value={themeId}
          options={[{ value: null, text: t('ai.verseThemeSame') }, ...options]}
          onChoose={(id) => act(() => orv.settings.set('ai.verseThemeId', id))}
        />
      </FieldRow>
      <p className="hint">{t('ai.verseThemeHint')}</p>
      <SettingCheck setting="ai.previewSuggestions" title={t('ai.previewSuggestions')} hint={t('ai.previewSuggestionsHint')} />
      <p>{t('ai.versesIn', { translation })}</p>
    </Section>
  );
}
