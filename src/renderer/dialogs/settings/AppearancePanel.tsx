/*
 * Offers the three themes as rows and saves the chosen one at once. The selection follows the
 * stored setting and not a state of its own, so it moves when the setting has changed.
 */
import { act, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { RadioRows } from './RadioRows.tsx';
import { Section } from './Section.tsx';

/**
 * The ids are the very values stored in the setting. Labels and hints are keys, translated on each
 * render.
 */
const THEMES = [
  { id: 'dark', label: 'titleBar.themeDark', hint: 'settings.themeDarkHint' },
  { id: 'light', label: 'titleBar.themeLight', hint: 'settings.themeLightHint' },
  { id: 'system', label: 'titleBar.themeSystem', hint: 'settings.themeSystemHint' },
] as const;

/** The colours of the studio; the screens have their own. */
export function AppearancePanel() {
  const t = useT();
  const theme = useStudio(({ state }) => state?.settings['appearance.theme']) ?? 'dark';
  return (
    <Section title={t('titleBar.theme')} hint={t('settings.themeHint')}>
      <RadioRows
        label={t('titleBar.theme')}
        value={theme}
        rows={THEMES.map(({ id, label, hint }) => ({ value: id, label: t(label), hint: t(hint) }))}
        onChoose={(chosen) => act(() => orv.settings.set('appearance.theme', chosen))}
      />
    </Section>
  );
}
