import { appTranslator } from '../../i18n/appTranslator.ts';
import type { Locale } from '../../i18n/locales.ts';
import { mainT, sayError } from '../../i18n/said.ts';

/** What a process of its own has to say to the operator, who may change his language while he reads it. */
export type Words = Record<Locale, string>;

/** Of anything that was thrown. */
export function wordsOf(error: unknown): Words {
  const say = (locale: Locale) => sayError(error, appTranslator(locale));
  return { en: say('en'), fr: say('fr'), pt: say('pt'), es: say('es') };
}

export const spoken = (words: Words): string => words[mainT().locale];
