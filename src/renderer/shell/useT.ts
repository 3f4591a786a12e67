import { useEffect } from 'react';
import { appTranslator } from '../../i18n/appTranslator.ts';
import { type Locale, resolveLocale } from '../../i18n/locales.ts';
import type { Translator } from '../../i18n/translator.ts';

/** Puts every text between ⟦ and ⟧, to find what has not gone through the catalog. */
const PSEUDO = readPseudo();

function readPseudo(): boolean {
  try {
    return localStorage.getItem('orvella.pseudoLocale') === '1';
  } catch {
    // A page that may not store anything has no such switch.
    return false;
  }
}

/** The operator's language, or that of his system. */
export const currentLocale = (preference: Locale | 'system'): Locale => resolveLocale(preference, navigator.languages);

export const useT = (): Translator => getT();

/** The same outside of components: for notices, announcements and menus. */
export const getT = (): Translator => appTranslator(currentLocale('system'), PSEUDO);

/** Screen readers speak the page in its language. */
export function useDocumentLanguage(): void {
  const { locale } = useT();
  useEffect(() => {
    document.documentElement.lang = locale;
  }, [locale]);
}
