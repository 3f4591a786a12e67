/*
 * Checks how the language is chosen, announced and answered, with the operator's choice and the
 * system's languages handed in as functions. The choice sits in an object that the tests change
 * midway, so it must be read anew each time.
 */
import { expect, test } from 'vitest';
import type { Locale } from '../../i18n/locales.ts';
import { Language } from './Language.ts';

function spoken(settings: { choice: Locale | 'system' }) {
  const warnings: string[] = [];
  const language = new Language({
    preference: () => settings.choice,
    systemLanguages: () => ['de-DE', 'pt-BR'],
    pseudo: false,
    warn: (line) => warnings.push(line),
  });
  return { language, warnings };
}

test('a change of language is announced once, to everybody who still listens', () => {
  const settings: { choice: Locale | 'system' } = { choice: 'system' };
  const { language, warnings } = spoken(settings);
  const heard: string[] = [];
  // It leaves before it throws: neither may keep the next listener from hearing the same change,
  // and the throw must end as the single warning.
  const stop = language.onLanguageChange((locale) => {
    stop();
    heard.push(`once ${locale}`);
    throw new Error('no menu');
  });
  language.onLanguageChange((locale) => heard.push(locale));

  language.checkLanguage();
  settings.choice = 'fr';
  // The new language already holds here, before any check has announced it.
  expect(language.mainT()('common.cancel')).toBe('Annuler');
  language.checkLanguage();
  language.checkLanguage();
  settings.choice = 'en';
  language.checkLanguage();

  // The first check found no change, and the second one after the switch to French announced
  // nothing again.
  expect(heard).toEqual(['once fr', 'fr', 'en']);
  expect(warnings).toHaveLength(1);
});

test('a phone is answered in its language, or in that of the studio', () => {
  const { language } = spoken({ choice: 'es' });
  expect(language.replyT('fr-CA, en;q=0.5').locale).toBe('fr');
  // German is not among the languages found here, so the choice of the studio answers.
  expect(language.replyT('de').locale).toBe('es');
  expect(language.replyT(undefined).locale).toBe('es');
});

test('texts are still found when the choice cannot be read', () => {
  const language = new Language({
    preference: () => {
      throw new Error('The library is closed');
    },
    systemLanguages: () => ['pt_BR'],
    pseudo: false,
    warn: () => {},
  });
  // With the choice unreadable, the system's language decides, here written with an underscore.
  expect(language.mainLocale()).toBe('pt');
});
