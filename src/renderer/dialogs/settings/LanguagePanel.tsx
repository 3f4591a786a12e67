/*
 * Offers each language and the system's own, and saves the choice at once. The mark follows the
 * stored setting, with 'system' until there is one.
 */
import { LOCALE_NAMES, LOCALES } from '../../../i18n/locales.ts';
import { act, useStudio } from '../../kit/studio.ts';
import { currentLocale, useT } from '../../kit/useT.ts';
import { RadioRows } from './RadioRows.tsx';
import { Section } from './Section.tsx';

/**
 * Built once, as the names do not depend on the language in use. Each row carries its own language
 * code.
 */
const LANGUAGES = LOCALES.map((locale) => ({ value: locale, label: LOCALE_NAMES[locale], lang: locale }));

/** The language of the studio's own words. */
export function LanguagePanel() {
  const t = useT();
  const language = useStudio(({ state }) => state?.settings['appearance.language']) ?? 'system';
  // Names the language that 'system' comes to at present. It needs the translator, so it is made
  // on each render.
  const system = { value: 'system', label: t('language.system', { name: LOCALE_NAMES[currentLocale('system')] }) } as const;
  return (
    <Section title={t('language.label')} hint={t('language.hint')}>
      <RadioRows
        label={t('language.label')}
        value={language}
        rows={[system, ...LANGUAGES]}
        onChoose={(chosen) => act(() => orv.settings.set('appearance.language', chosen))}
      />
      <p className="hint">{t('settings.languageInstant')}</p>
      <p className="hint">{t('settings.languageSystemNote')}</p>
    </Section>
  );
}
